export {
  putSyntheticPoll,
  putSyntheticPrediction,
  useSyntheticPoll,
  useSyntheticPrediction,
} from './records';
