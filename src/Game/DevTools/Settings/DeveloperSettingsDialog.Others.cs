/*
 * Fills the grid of all tools with buttons for single features, from restart and logs to album
 * packs, play counters and season divisions. AddOtherButtons ties the captions to handlers, many
 * of which only open a dialog or pass an action name to Act. Two buttons show a state in their
 * caption, so they are kept in fields; their handlers change the setting first and then rebuild
 * the caption from it.
 */
namespace Studio.Game;

// Tools for individual features.
public sealed partial class DeveloperSettingsDialog
{
    /// <summary>
    /// The index is the value of DebugForceBotOutcome: 0 is Default, 1 Win, 2 Lose. The length sets
    /// where OnBotWinToggled wraps round, but BotWinLabel clamps to a literal 2, so a new entry
    /// means changing that limit too.
    /// </summary>
    private static readonly string[] _botOutcomes = ["Default", "Win", "Lose"];

    /// <summary>
    /// Both button fields are set in AddOtherButtons. The handlers that use them are reached by
    /// tapping those buttons, so the fields are filled by then.
    /// </summary>
    private DeveloperSettingsButton _rvhcpmButton = null!;
    private DeveloperSettingsButton _botWinButton = null!;

    /// <summary>
    /// Shows whether a slot is ready, not the debug switch that a tap flips, so the text may stay
    /// the same after a tap.
    /// </summary>
    private static string RvHcpmLabel => $"RV HCPM: {ServiceLocator.Ads.IsHighCPMRewardedAdSlotReady()}";

    /// <summary>
    /// The clamp keeps the index valid for whatever number the field holds: -1 reads as Default, 5
    /// as Lose.
    /// </summary>
    private static string BotWinLabel => $"Bot behavior: {_botOutcomes[Math.Clamp(ZomperGameManager.DebugForceBotOutcome, 0, 2)]}";

    private void AddOtherButtons()
    {
        AddButton(AllToolsGrid, "Restart App", OnRestartAppClicked);
        AddButton(AllToolsGrid, "Logs", OnLogsClicked);
        AddButton(AllToolsGrid, "Inline Loot", OnInlineLootClicked);
        AddButton(AllToolsGrid, "Test Ads", OnTestAdsDialogClicked);
        AddButton(AllToolsGrid, "Sample Popup", () => Leave(OnSamplePopupClicked));
        AddButton(AllToolsGrid, "Locale Debug", () => Leave(OnTestLocaleClicked));
        AddButton(AllToolsGrid, "Sound Debug", () => Leave(OnTestSoundClicked));
        AddButton(AllToolsGrid, "Time Override", () => Leave(OnTimeOverrideClicked));
        AddButton(AllToolsGrid, "Rate App", () => Leave(OnPromptReview));
        AddButton(AllToolsGrid, "Bugsnag", OnBugSnagClicked, DangerousButtonColor);
        AddButton(AllToolsGrid, "Follows", OnFollowDebugClicked);
        AddButton(AllToolsGrid, "+Team Event Score", OnTeamEventScoreClicked);
        AddButton(AllToolsGrid, "Scratch Card", () => Leave(OnScratchCardClicked));
        // Keeps the returned button because this caption is computed once here and then only
        // rewritten by OnRvHcpmToggled.
        _rvhcpmButton = AddButton(AllToolsGrid, RvHcpmLabel, OnRvHcpmToggled);
        AddButton(AllToolsGrid, "+ time played", OnAddTimePlayedClicked);
        AddButton(AllToolsGrid, "+ turns played", OnAddTurnsPlayedClicked);
        AddButton(AllToolsGrid, "+ wkly wins", OnAddWeeklyWins);
        AddButton(AllToolsGrid, "+ games played", OnAddGamesPlayed);
        AddButton(AllToolsGrid, "Set Avg", OnOverrideDailyAverageTurns);
        _botWinButton = AddButton(AllToolsGrid, BotWinLabel, OnBotWinToggled);
        AddButton(AllToolsGrid, "Prize Wheel", () => Leave(static () => (Task)GameFinishedPrizeWheelDialog.DisplayGameFinished()));
        AddButton(AllToolsGrid, "Local Social", OnLocalSocialClicked);
        AddButton(AllToolsGrid, "Brown album pack", () => Leave(OnTestBrownAlbumPack));
        AddButton(AllToolsGrid, "Green album pack", () => Leave(OnTestGreenAlbumPack));
        AddButton(AllToolsGrid, "Purple album pack", () => Leave(OnTestPurpleAlbumPack));
        AddButton(AllToolsGrid, "Red album pack", () => Leave(OnTestRedAlbumPack));
        AddButton(AllToolsGrid, "Add stars", OnTestAddStars);
        AddButton(AllToolsGrid, "Open forced offer", () => Leave(OnOpenForcedOffer));
        AddButton(AllToolsGrid, "Add 50xp", OnAdd50XP);
        AddButton(AllToolsGrid, "Rwrd Ltv Logs", OnShowRewardedProgressiveLtvLogs);
        AddButton(AllToolsGrid, "Rwrd Ltv Prog++", OnDebugIncrementRewardedProgressiveLtvBar);
        AddButton(AllToolsGrid, "Reset PlayOffs", OnResetPlayOffsClicked, DangerousButtonColor);
        AddButton(AllToolsGrid, "Reset Solo Challenge", OnResetSoloChallengeClicked, DangerousButtonColor);
        AddButton(AllToolsGrid, "Unlock Old Tiles", OnUnlockOldTilesClicked);
        AddButton(AllToolsGrid, "Zomper Seasons", () => Leave(OnZomperSeasonsClicked));
        AddButton(AllToolsGrid, "ZS Div Up", OnZomperSeasonsDivUpClicked);
        AddButton(AllToolsGrid, "ZS Div Down", OnZomperSeasonsDivDownClicked);
    }

    private static void OnRestartAppClicked()
    {
        _log.Info("On restart clicked");
        MainGame.Instance.Restart();
    }

    private static void OnLogsClicked() => DebugLogDialog.Display();

    /// <summary>
    /// The string alone selects the action, so the compiler won't notice a misspelt name. The same
    /// goes for the other calls of Act.
    /// </summary>
    private static Task OnInlineLootClicked() => Act("TestInlineResource");

    private static void OnTestAdsDialogClicked() => AdsTestDialog.Display();

    private static Task OnSamplePopupClicked()
    {
        _log.Info("Opening sample popup");
        return AlertDialog.Display("Sample Dialog", "Sample Body", "OK");
    }

    private static void OnTestLocaleClicked() => LocaleTestDialog.Display();

    private static void OnTestSoundClicked() => SoundTestDialog.Display();

    private static void OnTimeOverrideClicked() => TimeTestDialog.Display();

    private static Task OnPromptReview()
    {
        _log.Info("Admin Rate App triggered");
        return ServiceLocator.RateApp.PromptForRating();
    }

    private static void OnBugSnagClicked() => ServiceLocator.BugSnag.Notify();

    private static void OnFollowDebugClicked() => DebugFollowersDialog.Display();

    private static Task OnScratchCardClicked() => ScratchCardDialog.Display(KnownETs.FeatureScratchCard);

    private void OnRvHcpmToggled()
    {
        ServiceLocator.Ads.DebugDisableHighCpmRewardedAd = !ServiceLocator.Ads.DebugDisableHighCpmRewardedAd;
        _rvhcpmButton.Label.Text = RvHcpmLabel;
    }

    private static Task OnAddTimePlayedClicked() => Act("AddTimePlayed");

    private static Task OnAddTurnsPlayedClicked() => Act("AddTurnsPlayed");

    private static Task OnAddGamesPlayed() => Act("AddGamesPlayed");

    private static async Task OnOverrideDailyAverageTurns()
    {
        // Null means that the input was no valid int, and nothing is sent. Zero and negative
        // numbers are passed on, unlike in SetStreak.
        if (await NumberEntry.Ask<int>() is { } turns)
        {
            await Act("DailyAvgTurns", turns);
        }
    }

    private void OnBotWinToggled()
    {
        // Steps through the outcomes in a circle: 0 to 1, 1 to 2, and from 2 back to 0, as (2 + 1)
        // % 3 is 0.
        ZomperGameManager.DebugForceBotOutcome = (ZomperGameManager.DebugForceBotOutcome + 1) % _botOutcomes.Length;
        _botWinButton.Label.Text = BotWinLabel;
    }

    private static void OnLocalSocialClicked() => LocalSocialDialog.Display();

    private static Task OnOpenForcedOffer() => ServiceLocator.ForcedOfferManager.DisplayOffer();

    private async Task OnAdd50XP()
    {
        // The grant is awaited before the check, so a level reached through these 50 points is
        // already counted. Without an unseen level-up this dialog stays as it is.
        await GrantResourceCommand.Create(KnownETs.Xp, 50, Source, null).Enqueue();
        if (LevelUpDialog.HasUnseenLevelUp(out int level))
        {
            await Leave(() => LevelUpDialog.Display(level));
        }
    }

    private static Task OnShowRewardedProgressiveLtvLogs()
    {
        string text = GameState.Player.RewardedProgressiveDebugLog;
        _log.Error(text);
        return AlertDialog.Display("Progressive Ltv Logs", text, "Ok", systemLayer: true);
    }

    private static Task OnDebugIncrementRewardedProgressiveLtvBar() => Act("IncrementRewardedProgressiveLtvBar");

    private static Task OnResetPlayOffsClicked() => ResetPlayOffsStateCommand.Create().Enqueue();

    private static Task OnResetSoloChallengeClicked() => ResetSoloChallengeCommand.Create().Enqueue();

    private static Task OnUnlockOldTilesClicked() => Act("UnlockOldTiles");

    private static void OnZomperSeasonsClicked() => ShowScreen(MainScene.ZomperSeasonsViewId);

    /// <summary>
    /// Up means a smaller number: from division 4 this leads to 3.
    /// </summary>
    private static void OnZomperSeasonsDivUpClicked() => MoveDivision(-1);

    private static void OnZomperSeasonsDivDownClicked() => MoveDivision(1);

    /// <summary>
    /// Adds the step to the current division and ignores results outside 1 to 10. In division 1 a
    /// step up gives 0, and in division 10 a step down gives 11; both only play the sound.
    /// </summary>
    private static void MoveDivision(int step)
    {
        PlaySound();
        int division = ServiceLocator.ZomperSeasons.GetState().CurrentDivision + step;
        if (division is >= 1 and <= 10)
        {
            ServiceLocator.ZomperSeasons.AdminSetDivision(division);
        }
    }

    /// <summary>
    /// Does nothing without an active scene, since the null check skips the whole chain, WrapErrors
    /// included. Callers don't wait for the transition: the method returns once it has begun.
    /// </summary>
    private static void ShowScreen(string id) =>
        ServiceLocator.UI.ActiveScene?.BeginShowScreenAsync(id, null, immediate: false, back: false, TransitionType.Swipe).WrapErrors();
}
