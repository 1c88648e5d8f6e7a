/// <summary>
/// The recipes. There are four levels of loudness: touches -24, interface animations -21, game events -18, celebrations -16. All tones are
/// in C major, the key of the music.
/// </summary>
static class Clips
{
    /// <summary>
    /// Goes to WavFile.Write as Clip.Decibels, apart from the volumes in a recipe, which weigh the
    /// parts of one sound against each other.
    /// </summary>
    private const double Touch = -24;
    /// <summary>
    /// 3 decibels above Touch, which is about 1.4 times the amplitude.
    /// </summary>
    private const double Move = -21;
    /// <summary>
    /// 6 decibels above Touch, about twice its amplitude.
    /// </summary>
    private const double Event = -18;
    /// <summary>
    /// Just 2 decibels above Event, but 8 above Touch, about 2.5 times its amplitude.
    /// </summary>
    private const double Feast = -16;

    /// <summary>
    /// The list is built once, but a sound is computed when its Make is called, on a new Synth.
    /// Names become file names, so of two equal ones the later would replace the earlier. Whatever
    /// runs past the seconds given to Synth is cut off. Room ends a chain, because it adds echoes
    /// to the samples made so far; anything after it would stay dry. The random seed is fixed, so a
    /// recipe repeats exactly, while 7, 21 and 33 set the dice rolls apart. TimerLoop ticks at 0
    /// and 0.5 of its one second, which keeps the beat even when looped.
    /// </summary>
    public static Clip[] All { get; } =
    [
        // The interface
        new("tap", Touch, Tap),
        new("ButtonClick", Touch, Tap),
        new("KeyPress", Touch, () => new Synth(0.1).Glide(0, 0.8, 900, 700, 0.01, 0.014).Wind(0, 0.004, 0.5, 1, _ => 3200, x => 1 - x)),
        new("ConnectPop1", Touch, () => new Synth(0.14).Glide(0, 0.8, 420, 980, 0.03, 0.03)),
        new("Drag", Touch, () => new Synth(0.16).Glide(0, 0.7, 330, 560, 0.03, 0.03).Swish(0, 0.1, 0.3, 900, 2400)),
        new("Drop", Touch, () => new Synth(0.2).Hit(0, 0.9, (330, 1, 0.03), (610, 0.6, 0.02), (1250, 0.35, 0.01)).Clack(0, 0.25).Room(0.12, 0.5)),
        new("AdminAction", Touch, () => new Synth(0.25).Run(0, 0.06, 0.6, 84, 91)),
        new("PopupOpenWhoosh", Move, () => new Synth(0.55).Swish(0, 0.3, 1.1, 380, 2600).Mallet(0.16, 79, 0.3, 0.1).Bell(0.19, 91, 0.1, 0.12).Room(0.15, 0.5)),
        new("PopupClose", Move, () => new Synth(0.36).Swish(0, 0.24, 0.9, 2100, 420).Glide(0.02, 0.3, 620, 360, 0.05, 0.05).Room(0.1, 0.5)),
        new("PageTurn", Move, () => new Synth(0.4).Swish(0, 0.16, 0.8, 1800, 4200).Swish(0.13, 0.18, 1, 4200, 1500).Flick(0.3, 0.2)),
        new("LTODialogPrompt", Event, () => new Synth(1.1).Run(0, 0.045, 0.35, 67, 72, 76, 79, 84).Chord(0.26, 0.4, 0.4, 84, 88).Glitter(0.32, 6, 0.08).Room(0.25)),
        new("Buzzer", Event, () => new Synth(0.95).Horn(0, 0.3, 55, 0.5, -0.6).Horn(0.28, 0.5, 50, 0.55, -2.5).Hit(0.28, 0.4, (98, 1, 0.09)).Room(0.15, 0.5)),

        // Time
        new("TimerLoop", Touch, () => new Synth(1).Hit(0, 0.9, (1250, 1, 0.012), (2500, 0.5, 0.008)).Hit(0.5, 0.8, (940, 1, 0.014), (1880, 0.5, 0.009)), IsLoop: true),
        new("TimeUp", Event, () => new Synth(1.2).Bell(0, 88, 0.5, 0.12).Bell(0.12, 88, 0.5, 0.12).Bell(0.24, 88, 0.5, 0.12).Horn(0.42, 0.5, 55, 0.35, -1).Room(0.2)),
        new("TimeExtend", Event, () => new Synth(0.9).Run(0, 0.07, 0.45, 72, 76, 79, 84).Clack(0, 0.2).Clack(0.14, 0.2).Glitter(0.28, 5, 0.1).Room(0.22)),

        // Money and rewards
        new("CoinLand", Move, Coin),
        new("CashRegister", Event, () => new Synth(1.1).Clack(0, 0.7).Clack(0.06, 0.5).Hit(0.07, 0.4, (420, 1, 0.03)).Bell(0.13, 95, 0.4, 0.4).Bell(0.13, 100, 0.35, 0.45).Clink(0.3, 0.14).Clink(0.38, 0.12).Clink(0.44, 0.1).Clink(0.53, 0.07).Room(0.2)),
        new("PiggyBankFill", Event, () => Coins(new Synth(1), 6, 0.05, 0.35).Hit(0.5, 0.4, (520, 1, 0.05), (1180, 0.6, 0.03)).Room(0.18, 0.6)),
        new("PiggyBankFull", Feast, () => Coins(new Synth(1.5), 5, 0, 0.2).Run(0.35, 0.1, 0.45, 72, 79).Chord(0.58, 0.4, 0.5, 76, 79, 84).Glitter(0.62, 8, 0.08).Room(0.25)),
        new("PiggyBankBurst", Feast, () => Enumerable.Range(0, 8).Aggregate(new Synth(2.2), (s, i) => s.Clack(i * 0.1, 0.25 + i * 0.05)).Hit(0.88, 1, (86, 1, 0.14), (172, 0.7, 0.08), (430, 0.5, 0.04)).Clack(0.89, 0.8).Clack(0.95, 0.6).Clack(1.04, 0.4).Chord(1.05, 0.35, 0.5, 76, 79, 84).Glitter(1, 14, 0.11).Room(0.25)),
        new("GiftWoosh", Move, () => new Synth(0.95).Swish(0, 0.6, 1.2, 300, 3000).Glitter(0.2, 9, 0.1, 0.055).Room(0.2)),
        new("ChestAppear", Event, () => new Synth(0.9).Hit(0.02, 0.9, (92, 1, 0.11), (185, 0.6, 0.06), (420, 0.3, 0.03)).Clack(0.03, 0.3).Clack(0.13, 0.15).Glitter(0.2, 5, 0.07).Room(0.2)),
        new("ChestOpen", Feast, () => new Synth(1.5).Clack(0, 0.5).Swish(0.05, 0.35, 0.6, 300, 1500).Run(0.16, 0.05, 0.3, 60, 64, 67, 72, 76, 79).Chord(0.5, 0.4, 0.55, 79, 84, 88).Glitter(0.54, 12, 0.1).Room(0.3, 0.78)),
        new("StarAppear", Event, () => new Synth(0.8).Swish(0, 0.12, 0.4, 900, 3800).Bell(0.08, 88, 0.45, 0.25).Bell(0.12, 95, 0.35, 0.3).Glitter(0.18, 4, 0.06).Room(0.22)),
        new("CollectionLevelReward", Feast, () => new Synth(1.5).Run(0, 0.09, 0.45, 72, 76, 79, 84, 88).Chord(0.48, 0.35, 0.6, 76, 79, 84, 91).Glitter(0.55, 10, 0.08).Room(0.3, 0.78)),
        new("DailyPuzzleCollect", Event, () => new Synth(1.1).Run(0, 0.1, 0.5, 76, 79, 84).Bell(0.3, 96, 0.25, 0.4).Glitter(0.34, 6, 0.07).Room(0.25)),
        new("LevelComplete", Feast, () => new Synth(1.7).Run(0, 0.1, 0.45, 67, 72, 76).Chord(0.32, 0.42, 0.3, 72, 76, 79).Chord(0.56, 0.45, 0.7, 72, 76, 79, 84).Horn(0.56, 0.6, 60, 0.12).Glitter(0.62, 12, 0.08).Room(0.3, 0.78)),
        new("StartLevel", Event, () => new Synth(0.8).Run(0, 0.08, 0.5, 72, 79, 84).Swish(0, 0.25, 0.4, 500, 2500).Room(0.22)),
        new("TileBuyUpgrade", Event, () => new Synth(1.1).Clack(0, 0.6).Clack(0.12, 0.7).Hit(0.12, 0.4, (330, 1, 0.03)).Run(0.24, 0.055, 0.4, 76, 79, 84, 88).Glitter(0.46, 7, 0.08).Room(0.22)),

        // Worlds
        new("Build", Event, () => Enumerable.Range(0, 3).Aggregate(new Synth(0.55), (s, i) => s.Clack(i * 0.12, 0.6).Hit(i * 0.12, 0.4, (330 + 40 * i, 1, 0.03))).Room(0.15, 0.5)),
        new("PieceLands", Event, () => new Synth(1.2).Hit(0, 0.9, (92, 1, 0.12), (185, 0.6, 0.06), (420, 0.3, 0.03)).Clack(0.01, 0.4).Clack(0.09, 0.2).Run(0.14, 0.055, 0.4, 72, 76, 79, 84).Glitter(0.32, 7, 0.08).Room(0.22)),

        // The temple
        new("PickaxeHit", Move, () => new Synth(0.6).Hit(0, 0.9, (210, 1, 0.05), (1380, 0.5, 0.02), (2950, 0.3, 0.012)).Clack(0, 0.7).Clack(0.05, 0.4).Clack(0.11, 0.3).Clack(0.2, 0.15).Room(0.2, 0.5)),
        new("StoneDoor", Event, () => new Synth(1.9).Hit(0, 0.8, (70, 1, 0.2), (140, 0.6, 0.1)).Swish(0.05, 1.2, 1.1, 90, 420).Clack(0.3, 0.2).Clack(0.62, 0.2).Clack(0.95, 0.2).Hit(1.25, 0.7, (82, 1, 0.15), (165, 0.5, 0.08)).Room(0.3, 0.78)),

        // Cards
        new("AlbumDrawCard", Move, () => new Synth(0.35).Swish(0, 0.18, 0.8, 1200, 3600).Flick(0.14, 0.6)),
        new("AlbumCardFlip", Move, () => new Synth(0.5).Flick(0, 0.7).Flick(0.09, 0.5).Bell(0.1, 91, 0.16, 0.16).Room(0.15, 0.5)),
        new("AlbumOpen", Event, () => new Synth(1.1).Swish(0, 0.22, 0.7, 1500, 3800).Hit(0.2, 0.4, (210, 1, 0.03)).Run(0.22, 0.05, 0.3, 67, 72, 76, 79, 84).Room(0.28)),
        new("AlbumDuplicate", Event, () => new Synth(0.6).Mallet(0, 72, 0.5, 0.12).Mallet(0.11, 72, 0.45, 0.16).Flick(0, 0.2).Room(0.18)),
        new("AlbumReward", Feast, () => new Synth(1.6).Run(0, 0.08, 0.42, 72, 76, 79, 84).Chord(0.4, 0.42, 0.7, 77, 81, 84).Chord(0.66, 0.42, 0.7, 79, 84, 88).Glitter(0.72, 9, 0.08).Room(0.3, 0.78)),
        new("DailyBonusCardFlip", Move, () => new Synth(0.4).Flick(0, 0.7).Flick(0.08, 0.5).Bell(0.09, 88, 0.14, 0.12).Room(0.12, 0.5)),
        new("DailyBonusCardShuffle", Move, () => Flicks(new Synth(1), 18, 0.036)),
        new("DailyBonusCardRestReveal", Move, () => Flicks(new Synth(0.6), 4, 0.09).Room(0.12, 0.5)),
        new("DailyBonusReveal", Feast, () => new Synth(1.4).Swish(0, 0.3, 0.5, 400, 3000).Chord(0.22, 0.42, 0.6, 72, 76, 79, 84).Glitter(0.28, 12, 0.09).Room(0.3, 0.78)),

        // Prize games
        new("Prize Wheel_01", Event, () => new Synth(1.3).Swish(0, 0.5, 1, 320, 3200).Swish(0.3, 0.9, 0.6, 2600, 900).Run(0.02, 0.05, 0.25, 60, 67, 72, 79).Room(0.2)),
        new("WheelTick", Touch, () => new Synth(0.09).Hit(0, 0.9, (1480, 1, 0.011), (2960, 0.5, 0.007), (620, 0.4, 0.014))),
        new("PrizeWheelStop", Feast, () => new Synth(1.4).Run(0, 0.07, 0.42, 72, 76, 79, 84).Chord(0.3, 0.42, 0.6, 76, 79, 84, 88).Glitter(0.36, 11, 0.08).Room(0.28, 0.78)),
        new("SpaceLever", Event, () => new Synth(1.5).Clack(0, 0.6).Hit(0.02, 0.4, (190, 1, 0.04), (410, 0.4, 0.02)).Swish(0.12, 1.1, 1, 260, 2400).Glide(0.12, 0.25, 180, 520, 0.5, 0.5).Room(0.2)),
        new("GlassBreaks", Event, () => Enumerable.Range(0, 9).Aggregate(new Synth(1.4).Hit(0, 1, (74, 1, 0.16), (148, 0.7, 0.09), (390, 0.4, 0.04)).Swish(0, 0.16, 1.4, 5200, 2600), (s, i) => s.Clink(0.03 + i * i * 0.011, 0.3 - i * 0.025)).Glitter(0.1, 9, 0.1, 0.06).Room(0.25)),
        new("Scratch", Touch, () => new Synth(0.2).Swish(0, 0.09, 0.9, 2200, 5200).Swish(0.08, 0.1, 0.6, 4800, 2400)),

        // The dice match
        new("DiceRoll-1", Feast, () => new Synth(1.05, 7).Die(5, 1).Room(0.18, 0.6)),
        new("DiceRoll-2", Feast, () => new Synth(1.05, 21).Die(4, 1.08).Room(0.18, 0.6)),
        new("DiceRoll-3", Feast, () => new Synth(1.05, 33).Die(6, 0.94).Room(0.18, 0.6)),
        new("OpponentDice", Move, () => new Synth(0.5, 12).Knocks(0.02, 3, 0.8).Room(0.25, 0.65)),
        new("MatchStart", Feast, () => new Synth(1.5).Swish(0, 0.4, 0.7, 300, 2800).Run(0.12, 0.08, 0.35, 60, 67, 72).Chord(0.42, 0.45, 0.6, 67, 72, 76, 79).Horn(0.42, 0.45, 60, 0.12).Glitter(0.48, 6, 0.06).Room(0.28, 0.78)),
        new("MyPlacedScore", Event, () => new Synth(0.9).Run(0, 0.07, 0.5, 72, 76, 79).Clink(0.2, 0.12).Clink(0.27, 0.1).Bell(0.21, 96, 0.2, 0.3).Room(0.22)),
        new("TheirPlacedScore", Move, () => new Synth(0.7).Run(0, 0.09, 0.45, 67, 64).Room(0.25)),
        new("FeedbackOverlay", Feast, () => new Synth(1.2).Run(0, 0.06, 0.4, 76, 79).Chord(0.14, 0.48, 0.5, 76, 79, 84, 88).Glitter(0.2, 9, 0.1).Room(0.28)),
        new("MatchOver", Event, () => new Synth(1.5).Chord(0, 0.42, 0.35, 65, 69, 72).Chord(0.28, 0.45, 0.7, 64, 67, 72).Bell(0.32, 84, 0.2, 0.5).Room(0.3, 0.78)),
        new("LoseHeart", Event, () => new Synth(0.9).Glide(0, 0.5, 700, 330, 0.12, 0.16).Mallet(0.24, 63, 0.4, 0.2).Mallet(0.38, 58, 0.4, 0.3).Room(0.22)),

        // Letters
        new("LetterSnap", Touch, () => new Synth(0.18).Hit(0, 0.8, (410, 1, 0.025), (830, 0.5, 0.015)).Clack(0, 0.2)),
        new("LetterScoreCorrect", Move, () => new Synth(0.5).Mallet(0, 84, 0.5, 0.15).Bell(0.02, 96, 0.2, 0.2).Room(0.18)),
        new("WordOfTheDayLetterCorrect", Move, () => new Synth(0.45).Mallet(0, 79, 0.5, 0.15).Room(0.18)),
    ];

    /// <summary>
    /// Shared by two clips, each with its own Synth. The pitch falls quickly: after 0.012 seconds
    /// it has gone from 1150 to 620 + 530 / e, about 815 Hz. With a decay of 0.018, the tone has
    /// faded to about a thousandth when the 0.12 seconds end, so the cut makes no click. The 4
    /// milliseconds of noise at the start give the touch its edge.
    /// </summary>
    private static Synth Tap() => new Synth(0.12).Glide(0, 0.8, 1150, 620, 0.012, 0.018).Wind(0, 0.004, 0.5, 1, _ => 4000, x => 1 - x);

    /// <summary>
    /// Two bells seven semitones apart, about 1319 and 1976 Hz. The second starts 0.07 seconds
    /// later, is louder and decays more slowly, so it is the one that rings on. The quiet Clink at
    /// 0 adds the metal on impact, and Room then covers the three of them.
    /// </summary>
    private static Synth Coin() => new Synth(0.7).Bell(0, 88, 0.45, 0.09).Bell(0.07, 95, 0.6, 0.2).Clink(0, 0.08).Room(0.2);

    /// <summary>
    /// Adds the coins to the given synth, so a recipe can go on with the same chain. PiggyBankFill
    /// has six coins from 0.05 on: with gaps of 0.075 on average, the last falls at about 0.43, and
    /// at 0.55 at the latest, around the Hit at 0.5. When you change the count, move the sounds
    /// that follow as well.
    /// </summary>
    private static Synth Coins(Synth synth, int count, double at, double volume)
    {
        // A count of 0 adds nothing and leaves the synth as it was.
        for (int i = 0; i < count; i++)
        {
            // A volume of 0.35 becomes 0.245 to 0.35. Clink also varies the pitch by up to 6
            // percent, so the coins don't sound like one repeated sample.
            synth.Clink(at, volume * synth.Between(0.7, 1));
            // The gaps add up, so the rhythm is uneven and the end isn't fixed. A coin that starts
            // after the end of the samples is silently dropped, as Hit checks the length before it
            // writes.
            at += synth.Between(0.05, 0.1);
        }

        // The same object that came in, not a copy.
        return synth;
    }

    /// <summary>
    /// Spreads flicks over a steady beat, unlike Coins, where one late coin delays the rest. Here
    /// each time is computed from its index, so the length stays predictable: 18 flicks with a step
    /// of 0.036 begin their last one at about 0.61, and at 0.66 at the latest, well within the one
    /// second of DailyBonusCardShuffle.
    /// </summary>
    private static Synth Flicks(Synth synth, int count, double step)
    {
        for (int i = 0; i < count; i++)
        {
            // The variation is a share of the time since the start, so it grows: the first flick
            // is exactly at 0, the second within 0.003 seconds of its beat, and the eighteenth
            // within 0.05. That is more than one step, so late flicks can overlap or swap places,
            // as in a real shuffle. The time is drawn before the volume; swapping the two would
            // change the sound, since both take from the same random sequence.
            synth.Flick(i * step * synth.Between(0.92, 1.08), synth.Between(0.4, 0.7));
        }

        // Returned for chaining: DailyBonusCardRestReveal adds a Room to it, while the shuffle
        // stays dry.
        return synth;
    }
}
