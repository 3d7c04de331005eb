/**
 * One text for each turn: "a: …" names who speaks, and "b>a: …" answers a's last message. "*" stands for an emote that
 * the speaker likes.
 */
type Conversation = readonly string[];

/**
 * The room looks for an entry by the stream's language in `TALK_IN` first and by the game's slug
 * in `TALK` after that, so a German channel talks from the DE entry whatever its category is.
 * Where neither has one, remarks and reactions fall back to `SHOUTS`. `things` may be left out or
 * empty, as in the language entries: a passing remark is then a plain pick from `shouts`. That
 * list must not be empty, because a random pick from an empty array gives undefined and there
 * would be no text to post.
 */
interface Talk {
  /**
   * The letters are roles. When a conversation starts, the room gives each new letter somebody
   * from the crowd and keeps that choice to the end. In "a>b: milk?" a speaks and the message
   * replies to whatever b posted last by then, so b should have had a turn before. A role is one
   * word character, and a turn that doesn't fit the pattern is spoken whole by a. Playing works on
   * a mapped copy, so these arrays aren't used up. A language entry needs at least one
   * conversation, since small talk is added in English channels alone.
   */
  conversations: readonly Conversation[];
  /** What "{}" in `REMARKS` can stand for. */
  things?: readonly string[];
  /** What people shout when something happens. */
  shouts: readonly string[];
}

/**
 * The key must equal the game's slug exactly. An English channel whose slug has no entry raises no
 * error, it just falls back to `SMALL_TALK` and `SHOUTS`. `sayingsAbout` reads this map as well,
 * without speakers and asterisks: "c: a win is a win *" becomes "a win is a win", while "b: *"
 * ends up empty and is dropped. New texts must avoid the separate word "me" in any case, because
 * the crowd's test rejects it as a mention of the sample viewer. Words that merely contain it,
 * such as "home", are fine.
 */
export const TALK = new Map<string, Talk>([
  [
    'orchard-racer',
    {
      conversations: [
        [
          'a: those tyres are done by lap 30, calling it now',
          'b>a: you said that last week and she won',
          'a: she won because everybody else was in the pond',
          'c: a win is a win *',
        ],
        [
          'a: why does nobody take the inside at the apple cart',
          'b>a: because of the apples',
          'a: fair',
          'c: i tried it once. there were so many apples',
        ],
        [
          'a: is this the setup from the spreadsheet?',
          'b: softer front, one click less wing',
          'a>b: you have the spreadsheet open don’t you',
          'b: two monitors, one for her, one for the numbers',
        ],
        [
          'a: 0.08 seconds. i blink slower than that',
          'b: blink faster then',
          'a: this is why i ask this chat nothing',
        ],
      ],
      things: ['apple cart', 'last bend', 'blue kart', 'pit lane', 'hay bale', 'scarecrow'],
      shouts: [
        'THE INSIDE',
        'SEND IT',
        'no brakes no problem',
        'what a line',
        'mind the apples',
        'that gap was closed',
      ],
    },
  ],
  [
    'chess',
    {
      conversations: [
        [
          'a: knight f5 looks so tempting',
          'b>a: it loses a rook',
          'a: it looks so tempting and it loses a rook',
          'c: that should be on a mug',
        ],
        ['a: what is the eval', 'b: don’t', 'c: plus three', 'b>c: i said don’t *'],
        [
          'a: i am rated 600 and even i saw that',
          'b>a: everybody sees it after the song starts',
          'a: the song is very good at chess',
        ],
        [
          'a: how do i stop losing on time?',
          'b: move sooner',
          'c>a: play two seconds worse, it costs you nothing at our level',
          'a>c: that is the nicest insult i ever got',
        ],
      ],
      things: ['knight', 'back rank', 'clock', 'bishop on b7', 'little pawn', 'endgame song'],
      shouts: [
        'the queen!!',
        'CHECK THE BACK RANK',
        'oh the fork',
        'he knows',
        'not the bishop',
        'song song song',
      ],
    },
  ],
  [
    'open-easel',
    {
      conversations: [
        [
          'a: i have had this on while doing my taxes, it helps',
          'b>a: did you do your taxes?',
          'a: i painted a tree',
        ],
        ['a: which green is that?', 'b: the one from the left, with a bit of regret in it', 'a: ah. olive'],
        [
          'a: do you plan the light first or last',
          'b: she blocks it in first, you missed it, it was twenty minutes of grey',
          'c: best grey i ever saw honestly *',
        ],
        ['a: the tiny mushroom!!', 'b: where', 'a: bottom left, under the fern', 'b: oh he lives there now'],
      ],
      things: ['moss', 'tiny mushroom', 'second brush', 'fern', 'water cup', 'light on the left'],
      shouts: ['so soft', 'the little leaf', 'ooh that edge', 'don’t touch it, it’s perfect', 'moss!'],
    },
  ],
  [
    'small-talk',
    {
      conversations: [
        [
          'a: soup is not a drink',
          'b>a: you drink it',
          'a: i eat it. with a spoon. sitting down',
          'c: and out of a mug?',
          'a>c: then i am having a bad day, not a drink',
        ],
        ['a: caller is right and i hate it', 'b: caller had a powerpoint', 'c: caller IS the powerpoint'],
        [
          'a: how do you tell a friend their dog is rude',
          'b: you tell the dog',
          'c>a: start with something nice about the dog',
          'a: there is nothing nice about the dog',
        ],
        ['a: i only came for five minutes', 'b: when was that', 'a: tuesday'],
      ],
      things: ['caller', 'soup question', 'long pause', 'invisible desk', 'hold music'],
      shouts: [
        'pick a side!',
        'he hung up??',
        'oh no she didn’t',
        'the silence',
        'call back',
        'that is so valid',
      ],
    },
  ],
  [
    'five-wardens',
    {
      conversations: [
        [
          'a: why would you push without vision',
          'b>a: because i am brave',
          'a: you are on the respawn screen',
          'b: bravely *',
        ],
        [
          'a: is the lantern build still good this patch?',
          'b: they took 5% off, everybody cried, it is still the best',
          'c: can confirm, i cried',
        ],
        ['a: hold the lane hold the lane', 'b: they did not hold the lane', 'c: the lane held them'],
        ['a: what rank is this?', 'b: high enough that they type less', 'a>b: so the opposite of my games'],
      ],
      things: ['lantern', 'left bush', 'minimap', 'shopkeeper', 'fourth warden', 'big orb'],
      shouts: [
        'HOLD',
        'he baited ALL of them',
        'one versus four??',
        'PUSH PUSH PUSH',
        'clean',
        'my heart',
        'gg',
      ],
    },
  ],
  [
    'studio-sessions',
    {
      conversations: [
        ['a: this needs to be on an album', 'b: it is four minutes old', 'a: then it is late'],
        [
          'a: what key is this',
          'b: d minor',
          'c: the saddest of the keys',
          'b>c: it is about a sandwich',
          'c: it was a sad sandwich',
        ],
        [
          'a: my cat left the room',
          'b: critics',
          'a: she is back. she brought the other cat',
          'c: sold out show *',
        ],
        [
          'a: can you do the one with the humming',
          'b: they all have humming',
          'a: the one with MORE humming',
        ],
      ],
      things: ['loop pedal', 'low string', 'candle', 'second verse', 'humming part', 'cable on the floor'],
      shouts: ['the harmony', 'goosebumps', 'encore!', 'that note', 'lighters up', 'again again'],
    },
  ],
  [
    'tidefall',
    {
      conversations: [
        [
          'a: no hints please, i know it is hard',
          'b: i have a hand over my own mouth',
          'c: typing with your elbows then?',
          'b>c: yws',
        ],
        ['a: the lighthouse keeper is too nice', 'b: he gave us soup', 'a: exactly'],
        [
          'a: did he just read the whole letter in the voice',
          'b: he does every letter in the voice',
          'a: i love it here',
        ],
      ],
      things: ['lighthouse keeper', 'soup', 'letter', 'rowing boat', 'bell', 'wet staircase'],
      shouts: [
        'look UP',
        'not the cellar',
        'he is reading the sign!',
        'oh the music changed',
        'hands off the bell',
      ],
    },
  ],
  [
    'hollow-signal',
    {
      conversations: [
        [
          'a: watching this with the blanket ready',
          'b: over the eyes or the feet?',
          'a: it is a big blanket',
        ],
        [
          'a: that lamp was off before',
          'b: it was on',
          'c: it was off',
          'a: great. now i am scared of a lamp *',
        ],
        ['a: why would you open that', 'b: because there was a door', 'a: there is ALWAYS a door'],
      ],
      things: ['lamp', 'radio', 'third door', 'wallpaper', 'thing in the hall', 'basement that isn’t there'],
      shouts: [
        'NOPE',
        'behind you',
        'close it close it',
        'i spilled my tea',
        'WHO TURNED THAT OFF',
        'no thank you',
      ],
    },
  ],
  [
    'home-cooking',
    {
      conversations: [
        ['a: how much garlic', 'b: the recipe says two', 'c: the recipe is a coward', 'a: six it is'],
        [
          'a: mine never gets that brown',
          'b>a: pan was not hot',
          'a: i was scared of it',
          'b: it can tell *',
        ],
        [
          'a: i am cooking along and something is very wrong',
          'b: colour?',
          'a: blue',
          'c: what did you PUT in',
        ],
      ],
      things: ['wooden spoon', 'garlic', 'big pot', 'timer', 'second onion', 'smoke alarm'],
      shouts: ['the sizzle', 'flip it!', 'more butter', 'i can smell it', 'save the sauce', 'chef'],
    },
  ],
  [
    'last-ferry',
    {
      conversations: [
        [
          'a: sixty people and nobody checked the boathouse',
          'b: i would have hidden in the boathouse',
          'a: that is why nobody checked it',
        ],
        [
          'a: does the horn mean it leaves?',
          'b: it means you should already be on it',
          'a: ah. so my whole life',
        ],
        ['a: drop the helmet, keep the soup', 'b: soup heals for 5', 'a: it is about morale'],
      ],
      things: ['boathouse', 'horn', 'soup', 'ferryman', 'lucky helmet', 'seagull'],
      shouts: ['THE HORN', 'get on the boat', 'on the roof!!', 'last one!', 'what a shot', 'swim!'],
    },
  ],
  [
    'paper-dragons',
    {
      conversations: [
        ['a: all sheep. seriously?', 'b>a: they are very determined sheep', 'c: baa is a valid strategy'],
        ['a: top deck it', 'b: he never top decks it', 'c: he top decked it last night', 'b: in my dreams?'],
        ['a: is the honey card legal now', 'b: since monday', 'a: my poor wallet'],
      ],
      things: ['third sheep', 'honey card', 'beard', 'coin flip', 'dragon nobody plays'],
      shouts: ['BAA', 'top deck!!', 'the HEART of the sheep', 'lethal?', 'count it again', 'draw draw draw'],
    },
  ],
  [
    'moss-and-mortar',
    {
      conversations: [
        [
          'a: i vote for breadcrumb lane',
          'b: we have a breadcrumb lane',
          'a: breadcrumb lane two',
          'c: lane harder *',
        ],
        [
          'a: that arch is holding on by faith',
          'b: and one very brave brick',
          'a: name the brick',
          'c: his name is gerald',
        ],
        ['a: does the bridge go anywhere?', 'b: it goes to the other bridge'],
      ],
      things: [
        'brave brick',
        'breadcrumb lane',
        'second bridge',
        'town clock',
        'duck pond',
        'crooked chimney',
      ],
      shouts: ['GERALD NO', 'it holds!', 'put a lantern on it', 'symmetry!!', 'the roof the roof'],
    },
  ],
  [
    'trail-cam',
    {
      conversations: [
        ['a: did the leaf move', 'b: that was wind', 'c: that was a leaf with plans'],
        ['a: been here two hours, seen one beetle', 'b: and how was it', 'a: best beetle of my life'],
        ['a: shh he is sleeping', 'b: we are typing', 'a: type quieter'],
      ],
      things: ['beetle', 'left leaf', 'pinecone', 'round one', 'suspicious stick'],
      shouts: ['there!!', 'ear! i saw an ear', 'he is so round', 'shhh', 'he yawned'],
    },
  ],
  [
    'makers-bench',
    {
      conversations: [
        ['a: measure twice', 'b: he measured four times', 'c: and cut it wrong with great confidence'],
        ['a: what glue is that?', 'b: hide glue', 'a: why would i hide it', 'b: *'],
        [
          'a: i have a drawer full of those screws and not one that fits',
          'b: nobody has ever had one that fits',
        ],
      ],
      things: ['clamp', 'good chisel', 'pencil behind the ear', 'glue', 'drawer of screws'],
      shouts: ['it FITS', 'the shavings', 'clamp it!', 'so satisfying', 'mind your thumb'],
    },
  ],
  [
    'night-sky',
    {
      conversations: [
        ['a: is that saturn or a lamp', 'b: saturn', 'c: the lamp is on the left', 'a: i like both'],
        [
          'a: how old is that light?',
          'b: about eighty minutes',
          'a>b: so it left before i started dinner',
          'b: it had no idea',
        ],
        ['a: clouds again', 'b: they also want to see it'],
      ],
      things: ['third moon', 'cloud', 'dome', 'tea', 'red light'],
      shouts: ['the RINGS', 'a satellite!', 'look at it go', 'wow', 'cloud get out of the way'],
    },
  ],
  [
    'code-garden',
    {
      conversations: [
        ['a: it compiles, ship it', 'b: it is a bird feeder', 'a: ship the bird feeder'],
        [
          'a: why is the magpie called undefined',
          'b: he was here before the database',
          'c: undefined is my favourite',
        ],
        ['a: have you tried a smaller seed', 'b: random seed or bird seed', 'a: yes'],
      ],
      things: ['magpie', 'test on line 40', 'semicolon', 'seed tray', 'rubber duck'],
      shouts: ['green tests!!', 'the magpie is back', 'semicolon!', 'line 40', 'it recognised him'],
    },
  ],
  [
    'lantern-keep',
    {
      conversations: [
        [
          'a: ninety waves and not one wall',
          'b: walls are for people with doubts',
          'a: i have so many doubts',
        ],
        [
          'a: sell the tower',
          'b: never sell the tower',
          'c: the tower has a name',
          'a: sorry, sell margaret',
        ],
      ],
      things: ['margaret tower', 'left gate', 'last lantern', 'wave boss'],
      shouts: ['left side!', 'margaret holds', 'ONE hp', 'wave 91!!', 'light it up'],
    },
  ],
  [
    'night-shift-courier',
    {
      conversations: [
        ['a: he stopped for the duck', 'b: we all stop for the duck', 'c: that is why the parcels are late'],
        ['a: left here', 'b: there is no left here', 'a: there was on my street'],
      ],
      things: ['duck', 'wrong parcel', 'roundabout', 'neighbour’s fence'],
      shouts: ['the duck!', 'handbrake', 'that was somebody’s fence', 'three minutes left', 'parcel!!'],
    },
  ],
  [
    'speed-trials',
    {
      conversations: [
        [
          'a: is this pace?',
          'b: ahead by two',
          'c: don’t say it',
          'b: ahead by nothing now',
          'c: i said don’t say it',
        ],
        ['a: i learned this skip in a week', 'b: nice', 'a: it works one time in nine'],
      ],
      things: ['skip', 'timer', 'menu', 'second split', 'cursed ladder'],
      shouts: ['GOLD', 'the skip!!', 'RUN', 'no reset no reset', 'hands are shaking'],
    },
  ],
  [
    'card-room',
    {
      conversations: [
        ['a: he has nothing', 'b: he has a very good face', 'a: i would fold to that face'],
        ['a: how does she stay that calm', 'b: it is decaf'],
      ],
      things: ['river card', 'sunglasses', 'quiet one', 'chip tower'],
      shouts: ['fold!!', 'the river', 'he had it all along', 'cold', 'what a read'],
    },
  ],
]);

/** What people talk about anywhere. */
export const SMALL_TALK: readonly Conversation[] = [
  [
    'a: evening all',
    'b>a: hey! long day?',
    'a: the longest. what did i miss',
    'c: everything and nothing',
    'a: perfect *',
  ],
  [
    'a: anybody else eating cereal for dinner',
    'b: it is 9pm',
    'a: so yes',
    'c: with cold milk or are you a monster',
  ],
  ['a: my bus is late but i have signal, so who is winning', 'b: you are'],
  [
    'a: first stream i watch on the new phone',
    'b: how is it',
    'a: everybody is so sharp. i can see you typing',
  ],
  ['a: brb kettle', 'b: one for this seat too', 'a>b: milk?', 'b: a cloud', 'c: i will also have a cloud'],
  [
    'a: is the sound a bit low or is it my ears',
    'b: fine here',
    'c: fine here too',
    'a: it was the other ear',
  ],
  ['a: gn everyone, work at six', 'b: sleep well!', 'c: see you in twenty minutes', 'a: probably yes'],
  ['a: how long have you all been here?', 'b: today or in general', 'a: both', 'b: two hours and four years'],
  ['a: who gave the cat the remote', 'b: what is she watching', 'a: this'],
  ['a: my sister walked in, said "is that your show" and sat down', 'b: recruited *', 'c: one of us'],
  [
    'a: it is raining so hard here',
    'b: same, two towns over apparently',
    'c: can you send some, the tomatoes ask',
  ],
  [
    'a: i passed my exam btw!!',
    'b: WHICH ONE',
    'a: the driving one, fourth time',
    'c: congrats! and sorry to the first three cars',
    'b: so proud *',
  ],
];

/** Remarks in passing. "{}" stands for one of the `things` of the channel's category. */
export const REMARKS: readonly string[] = [
  'the {} again',
  'i have dreams about the {}',
  'who put the {} there',
  'every single time with the {}',
  'justice for the {}',
  'the {} did nothing wrong',
  'never trust the {}',
  'my whole evening is about the {} now *',
  'not the {}!!',
  'can we talk about the {} for a second',
  'the {} deserves an award',
  'i looked away, what did the {} do',
  'ok but the {}',
  'somebody please draw the {}',
  'the {}: ten out of ten',
  'the {} knows',
  'small detail, but i love the {} *',
  'one day i will understand the {}',
  'the {} is carrying this',
  'is the {} ok?',
  'told my mum about the {}',
  'the {} has been here longer than any of us',
  'respect the {}',
  'i would watch an hour of just the {}',
  'the way i gasped at the {}',
  '{} appreciation post *',
];

/**
 * These shouts also mix into reactions that have their own: each shout has a 70% chance of coming
 * from the reaction's list and otherwise comes from here, in channels of any language. They should
 * therefore suit every occasion. As passing remarks they go through `pickFresh`, which first uses
 * up all nine and then picks among the three least recently used, as a third of nine is three.
 * `sayingsAbout` keeps seven of them, because "*" and "* * *" are empty once the asterisks are
 * gone.
 */
export const SHOUTS: readonly string[] = [
  'wow',
  'no way',
  'HAHA',
  '* * *',
  'WHAT',
  'clip it',
  'i blinked',
  '*',
  'again!',
];

/** An evening's small talk: a greeting, its answer, how the day was, and two shouts. */
const GREETINGS: Record<string, readonly [string, string, string, string, string]> = {
  AR: ['مساء الخير', 'أهلاً! كيف كان يومك؟', 'طويل، لكن الشاي جاهز', 'هههه', 'صحيح!'],
  BG: ['добър вечер', 'здравей! как мина денят?', 'дълъг, но вече има чай', 'хаха', 'точно така'],
  CS: ['dobrý večer', 'ahoj! jaký byl den?', 'dlouhý, ale už mám čaj', 'haha', 'přesně'],
  DA: ['godaften', 'hej! hvordan var dagen?', 'lang, men nu er der te', 'haha', 'præcis'],
  EL: ['καλησπέρα', 'γεια! πώς ήταν η μέρα;', 'μεγάλη, αλλά έφτιαξα τσάι', 'χαχα', 'ακριβώς'],
  FI: ['iltaa', 'moi! miten päivä meni?', 'pitkä päivä, mutta nyt on teetä', 'haha', 'juuri näin'],
  HU: ['jó estét', 'szia! milyen napod volt?', 'hosszú, de már van teám', 'haha', 'pontosan'],
  NL: ['goedenavond', 'hoi! hoe was je dag?', 'lang, maar nu is er thee', 'haha', 'precies'],
  RO: ['bună seara', 'salut! cum a fost ziua?', 'lungă, dar acum am ceai', 'haha', 'exact'],
  RU: ['добрый вечер', 'привет! как прошёл день?', 'долго, но уже есть чай', 'ахаха', 'точно'],
  SK: ['dobrý večer', 'ahoj! aký bol deň?', 'dlhý, ale už mám čaj', 'haha', 'presne'],
  SV: ['god kväll', 'hej! hur var dagen?', 'lång, men nu finns det te', 'haha', 'precis'],
  TH: ['สวัสดีตอนเย็น', 'สวัสดี! วันนี้เป็นไงบ้าง', 'ยาวนานมาก แต่มีชาแล้ว', '555', 'จริงด้วย'],
  TR: ['iyi akşamlar', 'selam! günün nasıldı?', 'uzundu ama şimdi çay var', 'haha', 'aynen'],
  UK: ['добрий вечір', 'привіт! як минув день?', 'довго, але вже є чай', 'ахаха', 'саме так'],
  VI: ['chào buổi tối', 'chào bạn! hôm nay thế nào?', 'dài lắm, nhưng có trà rồi', 'haha', 'chuẩn luôn'],
  ZH: ['晚上好', '欢迎！今天过得怎么样？', '有点长，不过茶泡好了', '哈哈哈', '确实'],
};

/** What the crowd says in channels of other languages, by the language's code. */
export const TALK_IN = new Map<string, Talk>([
  ...Object.entries(GREETINGS).map(([language, [hello, answer, day, ...shouts]]): [string, Talk] => [
    language,
    { conversations: [[`a: ${hello}`, `b>a: ${answer}`, `a: ${day} *`]], shouts: [...shouts, '*'] },
  ]),
  [
    'ES',
    {
      conversations: [
        ['a: buenas noches gente', 'b>a: hola! llegas justo a tiempo', 'a: ya huele desde aquí *'],
        ['a: mi abuela le pone más comino', 'b: todas las abuelas le ponen más comino', 'a: por algo será'],
        ['a: cuánto tiempo al horno?', 'b: hasta que el perro se siente delante', 'c: método científico'],
      ],
      shouts: ['qué rico', 'ojo!!', 'madre mía', 'más salsa', 'jajaja', '*'],
    },
  ],
  [
    'PT',
    {
      conversations: [
        ['a: boa noite, já começou?', 'b>a: já reiniciou três vezes, então sim', 'a: cheguei na hora certa'],
        ['a: esse pulo eu não acerto nem dormindo', 'b: dormindo eu acerto todos'],
        ['a: café ou cama?', 'b: recorde ou cama', 'c: café *'],
      ],
      shouts: ['VAI VAI VAI', 'que isso!!', 'não reinicia!', 'kkkkk', 'é hoje', '*'],
    },
  ],
  [
    'DE',
    {
      conversations: [
        ['a: moin zusammen', 'b>a: moin! setz dich, er ist grad noch am leben', 'a: das kenne ich anders'],
        ['a: ohne helm ist doch wahnsinn', 'b: deswegen sind wir hier', 'c: und wegen der suppe *'],
        ['a: wie viele sind noch drin?', 'b: vier gegen einen', 'a: die armen vier'],
      ],
      shouts: ['JAWOLL', 'hinter dir!', 'was war DAS denn', 'boot boot boot', 'haha', '*'],
    },
  ],
  [
    'FR',
    {
      conversations: [
        [
          'a: bonsoir tout le monde',
          'b>a: bonsoir ! chapitre trois, tu n’as rien raté',
          'a: j’ai mon thé, on peut y aller *',
        ],
        [
          'a: cette voix pour le gardien…',
          'b: j’en ai rêvé cette nuit',
          'c: moi aussi, il faisait la vaisselle',
        ],
      ],
      shouts: ['oh non', 'la phrase !', 'encore un chapitre', 'chut', '*'],
    },
  ],
  [
    'IT',
    {
      conversations: [
        ['a: ciao a tutti!', 'b>a: ciao! oggi si sbaglia in due lingue', 'a: la mia specialità'],
        ['a: la panna??', 'b: piano con le accuse', 'c: mia zia ha chiuso la finestra *'],
      ],
      shouts: ['che profumo', 'noooo', 'bravissima', 'la panna no!', '*'],
    },
  ],
  [
    'JA',
    {
      conversations: [
        ['a: こんばんは', 'b>a: こんばんは！ちょうど蓋を合わせるところです', 'a: 間に合った *'],
        ['a: この音が好き', 'b: わかる、カンナの音で眠れる', 'c: 寝たらもったいないよ'],
      ],
      shouts: ['ぴったり！', 'おおー', 'きれい', 'すごい', '*'],
    },
  ],
  [
    'KO',
    {
      conversations: [
        ['a: 안녕하세요!', 'b>a: 어서 오세요, 지금 우산 그리는 중이에요', 'a: 비 오는 날 딱이네요 *'],
        ['a: 저 색은 어떻게 만들어요?', 'b: 파랑에 회색 조금이요', 'c: 그리고 한숨 조금'],
      ],
      shouts: ['와', '예쁘다', '고양이다!', '대박', '*'],
    },
  ],
  [
    'NO',
    {
      conversations: [
        ['a: god kveld', 'b>a: hei! ingen oter enda, men tåka er fin', 'a: jeg har kaffe og tid'],
        ['a: så dere det?', 'b: det var en pinne', 'c: en veldig flott pinne *'],
      ],
      shouts: ['der!!', 'en hale!', 'å så fint', 'hysj', '*'],
    },
  ],
  [
    'PL',
    {
      conversations: [
        ['a: dobry wieczór', 'b>a: hej! dziś zielony rząd', 'a: mój ulubiony *'],
        ['a: skąd ta piosenka?', 'b: babcia ją śpiewała przy oknie', 'c: moja też, tylko głośniej'],
      ],
      shouts: ['jaki ładny', 'brawo', 'jeszcze raz!', 'ojej', '*'],
    },
  ],
]);

/**
 * `greetNewcomer` posts one of these with the `first-msg` tag, so each text has to make sense as
 * somebody's very first message in the channel. The speaker is a lurker who has no noted message
 * in this room yet. Posting notes one, so the same person can't be a newcomer here twice, and once
 * no such lurker is left the event passes in silence. After all four texts have been used, the
 * next comes from the two least recently used, because a third of four is rounded up.
 */
export const FIRST_MESSAGES: readonly string[] = [
  'hi, first time here! a friend said you are all nice',
  'found this on the front page, what is going on?',
  'long time reader, first time typing. hello',
  'is it always this nice in here?',
];
/**
 * A welcome isn't posted straight after the newcomer's message. `answerLater` queues it as a
 * conversation with a single turn, and it appears when the room next happens to continue that one,
 * possibly after other people's messages. It then replies to the newcomer, and its speaker is
 * somebody else from the crowd. The queue takes these texts as they are, without looking for
 * roles, so a prefix such as "b>a: " would show up in the chat. The choice is purely random, so
 * the same welcome can come twice in a row.
 */
export const WELCOMES: readonly string[] = [
  'welcome! get comfy',
  'hey, welcome *',
  'oh a new face! hi',
  'welcome in, snacks are on the left',
];

/**
 * The text goes out together with a random number of months from 2 to 41, so it shouldn't name a
 * figure. A random value of 0.5, for example, gives 2 + 20 = 22 months and a streak of 11. The
 * same holds for the shortest case, 2 months with a streak of 1, which every text here has to fit
 * as well. Unlike an ordinary message, an announcement isn't noted as its speaker's last one, so a
 * reply to that person still points to what they said before it.
 */
export const RESUB_MESSAGES: readonly string[] = [
  'another month, still here for the chat',
  'time flies when you watch instead of sleeping *',
  'worth it for the emotes alone',
  'this chat got my whole class through exams',
  'happy anniversary to us',
];
/** Messages that are sent with a message effect. */
export const SHOWING_OFF: readonly string[] = [
  'this message wanted to be seen',
  'saved up all week for this one',
  'nothing to add, i just like the colours',
  'best stream of the month and i will not be quiet about it',
];

/**
 * The amount is read from the text itself: `cheer` takes the digits after the first "cheer" and
 * sends them as the `zibs` tag. "for the good part cheer50" gives 50, so the word may stand
 * anywhere, but it must be in lower case with the number directly behind it. A text without such a
 * number would be sent with no amount, and a second amount in the same text wouldn't count. The
 * digits come from the text as written here, before `inTheirWords` turns it into the speaker's own
 * wording.
 */
export const CHEERS: readonly string[] = [
  'cheer100 that deserved it',
  'for the good part cheer50',
  'cheer200 buy yourself a proper chair',
  'cheer10 all my pocket money *',
];
/**
 * `keepStreak` announces a watch streak with the fixed value 10, and "ten in a row" repeats that
 * number in words, so the two have to change together. With just two texts, `pickFresh` alternates
 * strictly: the first is random, the second is the one left over, and from then on the older third
 * of two rounds up to one, which leaves a single candidate each time. Adding a third text would
 * keep a fixed rotation, and from a fourth on there would be some chance in it.
 */
export const MILESTONE_MESSAGES: readonly string[] = [
  'ten in a row, my plants are worried',
  'never missed one this month *',
];
/**
 * Used in two ways, so each text must work both as a reply and as a shout on its own. When
 * somebody in the crowd gives a subscription, one text is queued as an answer to the giver. When a
 * `submysterygift` event is heard from outside, the list becomes the crowd's shared reaction. Its
 * length grows with the audience: 900 viewers give 3 + 30 / 6 = 8 shouts, some of them from
 * `SHOUTS`. The crowd's own gifts don't set off that reaction, because the crowd doesn't listen
 * while it is talking.
 */
export const THANKS_FOR_GIFTS: readonly string[] = [
  'thank you!!',
  'what a legend',
  'i got one!! *',
  'generous',
  'wow thank you',
  '* *',
];
/**
 * A raid heard from outside starts a shared reaction with these, replacing one that is still going
 * on. With 100 viewers it lasts 3 + 10 / 6, rounded to 5 messages. The pauses between them are a
 * quarter of the usual ones and at most 1.5 seconds, so the texts should be short enough to read
 * in a rush. No person shouts twice in a row, but the same text can, since it is picked without
 * regard to what was used before. Conversations wait until the reaction is over.
 */
export const RAID_WELCOMES: readonly string[] = [
  'welcome raiders!!',
  'hello new people *',
  'hi! sit anywhere',
  'raiders!',
  '* * *',
  'how was the other stream?',
];
/**
 * Whoever posts one of these is timed out for 600 seconds right after it, so nothing belongs here
 * that shouldn't be punished. The speaker is one of the last four people who may speak, which
 * spares the channel's most regular ones. The message has to go out before the ban, as the timeout
 * answers it, and the ban entry then keeps that person out of `people`. With three texts, a third
 * is exactly one, so after the first round they repeat in the same order.
 */
export const SPOILERS: readonly string[] = [
  'the keeper did it btw',
  'he loses, i saw the end',
  'BUY FOLLOWERS CHEAP ask how',
];
/**
 * Queued as a single turn without a target, so the comment appears as an ordinary message and not
 * as a reply to the person who was timed out. Its speaker is chosen after the ban has been stored,
 * and `people` leaves out banned users, so the culprit can't be the one who says it. Until it is
 * spoken it counts as an open conversation like any other, and while more than six are open the
 * crowd doesn't answer messages from outside. Like welcomes, these texts carry no role prefix.
 */
export const AFTER_A_TIMEOUT: readonly string[] = ['thank you mods', 'and that was that', 'rude. anyway'];

/** The crowd's answers to a message. The first pattern that matches applies. */
export const ANSWERS: readonly (readonly [RegExp, readonly string[]])[] = [
  [
    /^(hi|hey|hello|hallo|hola|moin|good (evening|morning)|yo)\b/i,
    ['hey! welcome', 'hi there *', 'oh hey, you made it'],
  ],
  [
    /\?\s*$/,
    [
      'good question, i asked that last week',
      'depends who you ask',
      'yes. no. maybe on sundays',
      'ask again after the next round',
    ],
  ],
  [/\b(lol|haha|lmao)/i, ['right?? *', 'i am still laughing']],
  [/./, ['same', 'this *', 'you get it', 'i was about to type that']],
];
