/*
 * Tests the duel journey, a ladder of bot opponents with a boss at its end, limited lives and a
 * prize, at moments when time, commands or taps collide. xUnit creates a new instance for each
 * test case, so every case gets its own ScreenGame and disposes it afterwards. Most tests set the
 * scene with TakePart or one of the DuelJourneyScenes, act by enqueuing commands or tapping
 * buttons, and then read the outcome from the static ServiceLocator and GameState. The tests of
 * level and boss selection instead feed Parse with hand-written configurations.
 */
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>Edge cases of the duel journey.</summary>
public sealed class DuelJourneyTest : IDisposable
{
    /// <summary>
    /// Progress equal to this number means the journey is won, so Levels - 1 leaves just the boss
    /// to beat.
    /// </summary>
    private const int Levels = 10;
    private const int Prize = 30;

    private readonly ScreenGame _game = new();

    /// <summary>
    /// Looked up again on each access, so an assertion after a command sees the current journey,
    /// phase and state.
    /// </summary>
    private static DuelJourneyManager Journey => ServiceLocator.DuelJourney;

    private static int Gems => GameState.Player.GetGems(GameTime.Now);

    public void Dispose() => _game.Dispose();

    /// <summary>The first journey has ended, and the next one is running.</summary>
    [Fact]
    public async Task A_late_win_counts_for_its_own_journey_and_is_paid_before_the_next_one_starts()
    {
        // Journeys start a week apart and last five days, so at 7.1 days the player's own journey
        // is over and the next one has been running for 0.1 days.
        TakePart(Levels - 1, daysPassed: 7.1);
        long next = Journey.Journey!.UniqueId;
        // Ids of consecutive journeys differ by one here, which is how the test gets the id of the
        // journey that is no longer shown.
        long mine = next - 1;
        List<string> beaten = [];
        GameState.Player.Subscribe(DuelJourneyBossDefeatedModelEvent.Case, happened => beaten.Add(happened.DuelJourneyBossDefeated.BossId));
        await DuelJourneyMatchFinishedCommand.Create(mine, playerWon: true, draw: false).Enqueue();

        // The late win brings the old journey back as the current one, because its prize is still
        // unclaimed.
        Assert.Equal((mine, DuelJourneyPhase.Won), (Journey.Journey!.UniqueId, Journey.Phase));
        Assert.Equal([DuelJourneyManager.GetBoss(Journey.Journey).Id], beaten);
        var prize = DuelJourneyManager.GetPrize(Journey.Journey);
        int gems = Gems;
        // Both claims are enqueued before either has finished. The first one pays and moves the
        // player on to the next journey, so the second finds nothing to give: the counts are 1 and
        // 0, and the gems rise by 30 once.
        var paid = await Task.WhenAll(ClaimDuelJourneyRewardsCommand.Create(mine, prize).Enqueue(), ClaimDuelJourneyRewardsCommand.Create(mine, prize).Enqueue());
        Assert.Equal([1, 0], paid.Select(result => result.Given.Count));
        Assert.Equal(gems + Prize, Gems);
        Assert.Equal((next, DuelJourneyPhase.Ready, 0), (Journey.Journey!.UniqueId, Journey.Phase, Journey.State.Progress));

        // From now on only the second journey counts, even if a late result of the first one arrives.
        await DuelJourneyMatchFinishedCommand.Create(next, playerWon: true, draw: false).Enqueue();
        await DuelJourneyMatchFinishedCommand.Create(mine, playerWon: false, draw: false).Enqueue();
        // If the late defeat were counted here, a life would be missing or the state would have
        // gone back to the first journey's id.
        Assert.Equal((next, 1, 3), (Journey.State.EventId, Journey.State.Progress, Journey.State.LivesLeft));
    }

    /// <summary>Each journey lasts five days of a week. Players who missed the last one see the next one instead.</summary>
    [Theory]
    [InlineData(5.5, true)]
    [InlineData(12.5, false)]
    public void Between_journeys_the_last_one_is_still_shown_but_no_older_one(double daysPassed, bool isRemembered)
    {
        TakePart(progress: 4, daysPassed: daysPassed);
        // At 5.5 days the player's journey ended half a day ago and the next starts on day 7, so
        // it is still shown. At 12.5 days a second journey has ended on day 12 without the player,
        // so there is nothing to show and the id is null.
        Assert.Equal(isRemembered ? GameState.Player.DuelJourneyLocalState.EventId : null, Journey.Journey?.UniqueId);
    }

    [Theory]
    [InlineData(4, 1, DuelJourneyPhase.Ready)]
    [InlineData(0, 3, DuelJourneyPhase.Ready)]
    [InlineData(Levels, 3, DuelJourneyPhase.Won)]
    public async Task Reviving_restarting_or_claiming_changes_nothing_when_it_is_not_due(int progress, int lives, DuelJourneyPhase phase)
    {
        TakePart(progress, lives);
        var state = Journey.State;
        var before = state.Clone();
        long id = state.EventId;
        // Reviving and restarting aren't due because lives are left in all three rows. The
        // commands with id 7 name a journey that isn't the player's.
        List<PlayerCommand> commands = [DuelJourneyReviveCommand.Create(id), ResetDuelJourneyStateCommand.Create(id), DuelJourneyReviveCommand.Create(7), ClaimDuelJourneyRewardsCommand.Create(7, [])];
        // In the won case this claim would be due and would pay, so it is left out there.
        if (phase != DuelJourneyPhase.Won)
        {
            commands.Add(ClaimDuelJourneyRewardsCommand.Create(id, DuelJourneyManager.GetPrize(Journey.Journey!)));
        }

        int gems = Gems;
        // A command that isn't due still reports success. It just has no effect, which the
        // comparison with the clone shows.
        Assert.All(await PlayerCommand.EnqueueTogether([.. commands]), result => Assert.True(result.Successful));
        Assert.Equal((before, gems, phase), (Journey.State, Gems, Journey.Phase));
    }

    /// <summary>The trail stays unchanged if the clock goes back to before the journey, or if the journey ends.</summary>
    [Theory]
    [InlineData(-1, DuelJourneyPhase.Over)]
    [InlineData(4.9, DuelJourneyPhase.Ready)]
    [InlineData(5.1, DuelJourneyPhase.Over)]
    public void Progress_and_lives_are_kept_when_the_journey_ends_or_the_clock_goes_back(double daysPassed, DuelJourneyPhase phase)
    {
        TakePart(6, 2, daysPassed);
        Assert.Equal((phase, 6, 2), (Journey.Phase, Journey.State.Progress, Journey.State.LivesLeft));
        // Of the three rows, just 4.9 days lies within the journey's five days. Both a clock
        // before the start and one after the end close it.
        Assert.Equal(phase == DuelJourneyPhase.Ready, Journey.IsOpen);
    }

    [Fact]
    public void A_duel_finished_after_its_journey_ended_still_counts_but_no_next_duel_is_offered()
    {
        _game.Open(DuelJourneyScenes.EndedMeanwhile);
        _game.WaitUntil(() => _game.Find("BackButton") is not null, 20, "Nothing leads back");
        // The phase alone would not show that the win was kept, so the progress is checked
        // together with it.
        Assert.Equal((DuelJourneyPhase.Over, 5), (Journey.Phase, Journey.State.Progress));
        Assert.Null(_game.Find("NextButton"));
    }

    [Fact]
    public void Claiming_the_prize_for_the_last_boss_introduces_the_next_boss()
    {
        _game.Open(DuelJourneyScenes.WonBefore);
        Assert.Null(_game.Top);
        _game.Tap("PlayButton");
        _game.WaitUntil(() => _game.Top is ChestOverlayDialog, 5, "There is no chest");
        // Each press may just advance the chest's animation or content, so back is pressed until
        // the chest is gone. The limit of ten makes a chest that never closes fail at the next
        // assertion instead of hanging the test.
        for (int i = 0; i < 10 && _game.Top is ChestOverlayDialog; i++)
        {
            _game.PressBack();
            _game.Run(1);
        }

        Assert.IsType<DuelJourneyFtueDialog>(_game.Top);
        // The dialog's label is compared with the boss of the running journey, so an introduction
        // that still names the defeated boss would fail.
        Assert.Equal((DuelJourneyPhase.Ready, DuelJourneyManager.GetBoss(DuelJourneyManager.Running!).Name), (Journey.Phase, _game.Text("NameLabel")));
    }

    [Fact]
    public void No_next_duel_starts_if_the_journey_ends_while_the_result_is_shown()
    {
        _game.Open(DuelJourneyScenes.WonAtLast);
        _game.WaitUntil(() => _game.Find("NextButton") is not null, 20, "Nothing leads on");
        // The journey runs out during this minute while the button, created when it was still
        // open, stays on the screen. The tap must therefore check the time again.
        _game.Run(60);
        _game.Tap("NextButton");
        _game.Run(1);
        Assert.False(Journey.HasMatch);
        Assert.Null(_game.Find("NextButton"));
        Assert.NotNull(_game.Find("BackButton"));
    }

    [Fact]
    public void An_ended_duel_journey_is_listed_below_the_running_events()
    {
        _game.Open(DuelJourneyScenes.RowOfLeftBoss);
        _game.Run(4);
        var rows = _game.FindAll<CarouselScrollerItem>().Select(row => row.GetType()).ToList();
        // Ensures that another event is listed at all. Otherwise the duel journey would be last
        // merely by being alone.
        Assert.Contains(typeof(PlayOffsCarouselView), rows);
        Assert.Equal(typeof(DuelJourneyCarouselView), rows[^1]);
    }

    [Fact]
    public void Restarting_the_journey_resets_progress_and_restores_all_lives_for_free()
    {
        _game.Open(DuelJourneyScenes.OutOfLives);
        int gems = Gems;
        // Two fingers hit the button at once, so the restart must also cope with being triggered
        // twice.
        _game.Tap(_game.Find("RestartButton")!, fingers: 2);
        _game.Run(1);
        Assert.Equal((DuelJourneyPhase.Ready, 0, 3, gems), (Journey.Phase, Journey.State.Progress, Journey.State.LivesLeft, Gems));
    }

    [Fact]
    public void Tapping_restart_and_buy_lives_together_triggers_only_one_of_them()
    {
        _game.Open(DuelJourneyScenes.NoLives);
        _game.Do(() => GameState.Player.LifetimeSpendCents = 99);
        int gems = Gems;
        _game.Tap("PlayButton");
        _game.Run(1);
        _game.TapTogether("RestartButton", "GemsButton");
        _game.Run(1);
        // Either the restart won (progress 0, gems untouched) or the purchase did (progress 6
        // kept, 10 gems paid). Which one is left open, but a mix such as progress 0 with 10 gems
        // gone would mean that both ran.
        Assert.Contains((Journey.State.Progress, Journey.State.LivesLeft, Gems), new[] { (0, 3, gems), (6, 3, gems - 10) });
    }

    [Theory]
    [InlineData(0, Prize, typeof(ChestOverlayDialog))]
    [InlineData(1, 100, typeof(SingleRewardCelebrationDialog))]
    public void The_boss_prize_is_a_chest_or_plain_gems_depending_on_the_experiment(int variant, int prize, Type celebration)
    {
        _game.Open(DuelJourneyScenes.Won);
        _game.Do(() => GameState.Player.Experiments!.ReceivePellomarConfig(new Dictionary<string, string> { [ExperimentNames.DuelJourneyTweak] = $"{variant}" }));
        int gems = Gems;
        _game.Tap("PlayButton");
        _game.Run(1);
        // Single also fails if a second dialog is open, so the prize can't be celebrated twice.
        Assert.Equal((gems + prize, celebration), (Gems, _game.FindAll<BaseDialog>().Single().GetType()));
    }

    [Fact]
    public void Lives_cannot_be_bought_after_the_journey_has_ended()
    {
        // Three seconds before the end, as a day has 86,400 seconds. The dialog opens in time, and
        // the four seconds that run afterwards carry it past the end.
        const double daysPassed = 5 - (3.0 / 86_400);
        TakePart(6, 0, daysPassed);
        _game.Do(() => GameState.Player.LifetimeSpendCents = 99);
        int gems = Gems;
        _game.Do(() => DuelJourneyOutOfLivesDialog.Display().WrapErrors());
        _game.Run(4);
        // The button may still be there or already be gone, but either way no gems may be taken
        // and no lives given.
        _game.Tap("GemsButton");
        _game.Run(1);
        Assert.Equal((DuelJourneyPhase.Over, 0, gems), (Journey.Phase, Journey.State.LivesLeft, Gems));
        Assert.Null(_game.Find("GemsButton"));
    }

    [Fact]
    public void A_journey_without_opponents_is_closed()
    {
        _game.Open(DuelJourneyScenes.NobodyOnTheWay);
        Assert.Equal((DuelJourneyPhase.Over, false), (Journey.Phase, Journey.IsOpen));
    }

    /// <summary>
    /// Bosses that were never beaten are shown as unknown. The hard version of a boss is only listed once that version has been beaten, too.
    /// </summary>
    [Fact]
    public void The_collection_shows_which_bosses_were_beaten_and_how_often()
    {
        _game.Open(DuelJourneyScenes.Collection);
        _game.Run(4);
        // The order of the cells matters as well: the hard version has a cell of its own with its
        // own count, right after a beaten boss.
        Assert.Equal(
            ["beaten 1", "beaten 12", "hard 2", "beaten 1", "unknown 0", "unknown 0", "unknown 0", "unknown 0", "unknown 0"],
            _game.FindAll<DuelJourneyBossCell>().Select(cell => $"{cell.Look.State} {cell.Count.Text}"));
    }

    /// <summary>
    /// The last reminder is sent before the journey ends, in the daytime and early enough to play. The next boss comes at the same hour, but its
    /// announcement isn't sent at night either.
    /// </summary>
    [Theory]
    [InlineData(3, 19, 9)]
    [InlineData(10, 19, 10)]
    [InlineData(12, 9, 12)]
    [InlineData(17, 12, 17)]
    [InlineData(23.5, 18.5, 9)]
    public void Players_are_notified_before_the_boss_leaves_and_when_the_next_one_arrives(double leavesAt, double toldAt, double nextAt)
    {
        var now = _game.Do(() => GameTime.ToLocal(GameTime.Now));
        // Puts the end at the wanted local hour two calendar days ahead. If it is Monday 10:00 and
        // leavesAt is 3, the end is Wednesday 03:00, 41 hours or about 1.71 days away, so about
        // 3.29 days have passed. Between one and three days always remain, so the journey is
        // running and the reminder's time is still to come, whenever the test runs.
        TakePart(4, daysPassed: 5 - (now.Date.AddDays(2).AddHours(leavesAt) - now).TotalDays);
        _game.Do(Journey.ScheduleLocalNotifications);
        var notes = ServiceLocator.LocalNotifs.PendingNotifications;
        Assert.Equal(["ending", "new"], notes.Select(note => note.StatsAdditional));
        // A brace left in the text would be a placeholder that was not filled in.
        Assert.All(notes, note => Assert.DoesNotContain("{", note.Title + note.Body));
        // Leaving at 17 or 23.5 gives a reminder five hours earlier. For 12 that would be 7
        // o'clock, so it comes at 9, and for 3 or 10 it moves to 19 o'clock on the evening before.
        // The new boss is announced at the hour of the change, except that 3 and 23.5 become 9.
        Assert.Equal((toldAt, nextAt), (GetHour(notes[0]), GetHour(notes[1])));

        // Rounding to a tenth of an hour hides the moments that pass between scheduling and
        // checking.
        static double GetHour(PendingNotification note) => Math.Round(GameTime.ToLocal(GameTime.Now.AddSeconds(note.TimeOffsetSeconds)).TimeOfDay.TotalHours, 1);
    }

    /// <summary>There are no reminders after the boss has left, even if a duel was never finished, because the player could no longer play.</summary>
    [Theory]
    [InlineData(3, false, 2.1, true)]
    [InlineData(3, true, 2.1, true)]
    [InlineData(0, false, 2.1, false)]
    [InlineData(3, true, 5.5, false)]
    public void The_boss_reminder_is_only_sent_while_the_player_can_still_play(int lives, bool hasMatch, double daysPassed, bool calls)
    {
        TakePart(4, lives, daysPassed);
        if (hasMatch)
        {
            _game.Do(() => ServiceLocator.Zomper.CreateLocalMatch(LocalMatchType.DuelJourney, DuelJourneyManager.MatchId, 0, -1, "fox", "Mia", GameState.Player.DuelJourneyLocalState.EventId, DuelJourneyManager.MatchId));
            // This holds even in the row with 5.5 days: an unfinished match keeps the phase at
            // Running after the end. The phase alone therefore can't decide whether to send a
            // reminder.
            Assert.Equal(DuelJourneyPhase.Running, Journey.Phase);
        }

        Assert.Equal(calls, Journey.IsBossWaiting);
        _game.Do(Journey.ScheduleLocalNotifications);
        Assert.Equal(calls, ServiceLocator.LocalNotifs.PendingNotifications.Any(note => note.StatsAdditional == "ending"));
    }

    /// <summary>Running journeys must look the same after an update, and on every device.</summary>
    [Fact]
    public void The_same_event_always_has_the_same_opponents()
    {
        var tuning = DuelJourneyManager.Tuning;
        // Fixed names keep the expected opponents independent of changes to the real tuning.
        tuning.BotNames.Clear();
        tuning.BotNames.Add(["A", "B", "C", "D"]);
        ServiceLocator.Social.Profiles.AvailableProfileImages.AddRange(["r", "p", "q"]);
        // For id 7 the draw picks the second ladder, which has four levels. Its difficulties cover
        // levels 1 to 2 and level 3. No entry covers level 4, the boss, which gets the very hard
        // one. The first name lacks the "e_" prefix and must be found nevertheless.
        var timed = Parse(7, """{"SeedSource":"EventId","Levels":[{"PickChance":30,"NumLevels":2,"BotDifficulties":[]},{"PickChance":70,"NumLevels":4,"BotDifficulties":[{"MaxLevel":2,"BotDifficultyEtid":"bot_difficulty_dj_easy"},{"MinLevel":3,"MaxLevel":3,"BotDifficultyEtid":"e_bot_difficulty_hard"}]}],"ReviveCosts":[]}""")!;

        var levels = Journey.GetLevels(timed);
        var boss = tuning.BossCharacters[7];
        // These literals pin the result of the seeded draws. A different order or number of draws
        // shows up here.
        Assert.Equal([("D", "q"), ("A", "q"), ("C", "p"), (boss.Name, boss.BotIcon)], levels.Select(level => (level.Name, level.Icon)));
        Assert.Equal(
            ["e_bot_difficulty_dj_easy", "e_bot_difficulty_dj_easy", "e_bot_difficulty_hard", "e_bot_difficulty_dj_very_hard"], levels.Select(level => ET.GetName(level.DifficultyEtid)));
    }

    [Fact]
    public async Task A_player_keeps_the_same_journey_variant_after_playing_more_matches()
    {
        TakePart(0);
        var stats = GameState.Player.PlayerStats;
        const string way = """
            {"SeedSource":"EventId","Levels":[{"PickChance":100,"NumLevels":2,"BotDifficulties":[]}],"ReviveCosts":[],
            "OverrideConfigs":[{"Requirements":[{"requirementType":"GamesCompletedRequirement","checkType":"LessThan","checkAmount":20}],"Levels":[{"PickChance":100,"NumLevels":5,"BotDifficulties":[]}]}]}
            """;
        var timed = Parse(long.MaxValue, way)!;
        // The override applies below 20 completed games, and the player isn't below that yet, so
        // the base ladder with 2 levels is used.
        Assert.Equal(2, Journey.GetLevels(timed).Count);
        stats.GamesPlayed = 16;
        Assert.Equal(5, Journey.GetLevels(timed).Count);
        // Stores the index of the chosen override, here the first. From then on it counts instead
        // of the requirements, so 42 games still give 5 levels.
        await DuelJourneySetConfigIndexCommand.Create(timed.UniqueId, 0).Enqueue();
        stats.GamesPlayed = 42;
        Assert.Equal(5, Journey.GetLevels(timed).Count);
    }

    /// <summary>If the configuration for a group of players is invalid, the invalid parts are skipped, and other players aren't affected.</summary>
    [Theory]
    [InlineData("""{"PickChance":100,"NumLevels":5,"BotDifficulties":[]},{"PickChance":-1}""", 5)]
    [InlineData("""{"PickChance":-1},{"PickChance":100,"NumLevels":5,"BotDifficulties":[]}""", 2)]
    [InlineData("7", 2)]
    public void An_invalid_journey_variant_does_not_make_the_journey_unavailable(string ladders, int levels)
    {
        TakePart(0);
        // With no requirements the override applies to everyone. An invalid ladder after a valid
        // one is skipped and 5 levels remain, but an invalid first ladder, or one that isn't an
        // object, leads back to the base ladder with 2.
        string way = $$"""{"SeedSource":"EventId","Levels":[{"PickChance":100,"NumLevels":2,"BotDifficulties":[]}],"ReviveCosts":[],"OverrideConfigs":[{"Requirements":[],"Levels":[{{ladders}}]}]}""";
        Assert.Equal(levels, Journey.GetLevels(Parse(long.MaxValue, way)!).Count);
    }

    [Theory]
    [InlineData(0, 2)]
    [InlineData(2, 4)]
    [InlineData(2.5, 4)]
    [InlineData(3.5, 6)]
    [InlineData(-1, 1)]
    [InlineData(-4, -2)]
    public void Each_journey_features_the_next_boss_in_the_list(double weeks, int boss)
    {
        // The boss index is the number of weeks since the first event, rounded, plus the offset 2.
        // Halves go to the even number: 2.5 becomes 2 and gives 4, while 3.5 becomes 4 and gives
        // 6.
        var timed = Parse(7, """{"SeedSource":"EventId","BossConfig":{"FirstEvent":1704067200,"RecurSeconds":604800,"IndexOffset":2},"Levels":[],"ReviveCosts":[]}""", 1_704_067_200 + (long)(weeks * 604_800))!;
        var all = DuelJourneyManager.Tuning.BossCharacters;
        // Before the first event the index can be negative and counts from the end of the list.
        // The count is added first because % keeps the sign in C#: -2 becomes the last boss but
        // one.
        Assert.Same(all[(boss + all.Count) % all.Count], DuelJourneyManager.GetBoss(timed));
    }

    [Fact]
    public async Task Adding_new_bosses_does_not_change_the_boss_of_a_started_journey()
    {
        TakePart(Levels - 1);
        var timed = Journey.Journey!;
        // Must come before the list grows, since the boss has to be settled by the time the player
        // has seen the journey.
        await Journey.SetSeen();
        var met = DuelJourneyManager.GetBoss(timed);
        var all = DuelJourneyManager.Tuning.BossCharacters;
        for (int number = 0; number < 3; number++)
        {
            all.Add(new DuelJourneyLocalComponent.Types.Character { Id = $"new {number}" });
            // Checked after each addition, because a boss picked by the length of the list could
            // match by chance for one length.
            Assert.Same(met, DuelJourneyManager.GetBoss(timed));
        }
    }

    /// <summary>
    /// An empty list of levels is valid in itself, so the rows containing one fail for what else
    /// they lack or hold, such as a missing seed source or a revive cost that isn't usable. Unlike
    /// an invalid override, an error in the base configuration rejects the whole event.
    /// </summary>
    [Theory]
    [InlineData("""{"Levels":[],"ReviveCosts":[]}""")]
    [InlineData("""{"SeedSource":"EventId","ReviveCosts":[]}""")]
    [InlineData("""{"SeedSource":"EventId","Levels":[]}""")]
    [InlineData("""{"SeedSource":"EventId","Levels":[{"PickChance":100,"NumLevels":3}],"ReviveCosts":[]}""")]
    [InlineData("""{"SeedSource":"EventId","Levels":[{"PickChance":100,"NumLevels":3,"BotDifficulties":[{"BotDifficultyEtid":"nobody"}]}],"ReviveCosts":[]}""")]
    [InlineData("""{"SeedSource":"EventId","Levels":[],"ReviveCosts":[{}]}""")]
    [InlineData("""{"SeedSource":"EventId","Levels":[],"ReviveCosts":[7]}""")]
    [InlineData("not json")]
    public void Journeys_with_an_invalid_configuration_are_ignored(string way) => Assert.Null(Parse(7, way));

    /// <summary>The first purchase selects another configuration, which must not change the boss or the rivals of the current journey.</summary>
    [Fact]
    public void Paying_and_non_paying_players_meet_the_same_bosses()
    {
        var (one, other) = (ET.Get(KnownETs.DuelJourneyLocalTuning)!.Components.DuelJourneyLocal, ET.Get(KnownETs.DuelJourneyNonPayerTuning)!.Components.DuelJourneyLocal);
        Assert.Equal(one.BossCharacters, other.BossCharacters);
        Assert.Equal(one.BotNames, other.BotNames);
        // BotIcon is stored without its folder, unlike the other two pictures, so the prefix is
        // added before the lookup.
        Assert.All(one.BossCharacters, boss => Assert.All(new[] { boss.ViewIcon, boss.Bkg, "avatars/" + boss.BotIcon }, picture => Assert.NotNull(_game.Engine.Sprites.Find(picture))));
    }

    /// <summary>
    /// By default all three lives are left and 2.1 of the five days have passed, well away from
    /// both ends.
    /// </summary>
    private void TakePart(int progress, int lives = 3, double daysPassed = 2.1) => _game.Open(() => DuelJourneyScenes.TakePart(progress, lives, daysPassed));

    /// <summary>
    /// Builds the event in the raw form that EventInstance.Parse reads, with the journey's
    /// configuration as a JSON string inside the scope. The result is null if that configuration is
    /// invalid. The event lasts a single second, which is enough because levels and bosses are
    /// computed from the id, the start and the configuration, whether or not it is running.
    /// </summary>
    private static EventInstance? Parse(long id, string way, long start = 1) => EventInstance.Parse(
        new()
        {
            ["UniqueId"] = id,
            ["StartsOn"] = start,
            ["EndsOn"] = start + 1,
            ["TemplateName"] = "duel_journey",
            ["Configuration"] = Json.ReadObject("""{"Registration":{"Ruleset":"{\"Actions\":[\"Auto\"]}"},"Scoring":{"Ruleset":"{\"Actions\":[\"Auto\"]}","PrimaryScoreName":"Duels"},"Presentation":{},"RewardStructure":{}}""")!
                .Append(new("Scope", new Dictionary<string, object?> { ["Journey"] = new Dictionary<string, object?> { ["GenerationConfig"] = way } })).ToDictionary(),
        },
        new EventManager(new SocialManager()),
        ServiceLocator.Time);
}
