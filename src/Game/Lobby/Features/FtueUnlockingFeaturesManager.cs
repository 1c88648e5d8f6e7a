using System.Diagnostics.CodeAnalysis;

namespace Studio.Game;

/// <summary>
/// Announces each large feature once after it was unlocked, in order and with pauses. All other features have a mark on their button until they are
/// opened.
/// </summary>
public sealed class FtueUnlockingFeaturesManager
{
    private const string LastNewsFlag = "last_news_after_match";
    private const string LastWordFlag = "last_word_after_match";

    /// <summary>At most one match in this many is followed by news.</summary>
    public const int MatchesForNews = 3;

    /// <summary>News, reminders and offers are shown after every second match at most. Prizes don't count.</summary>
    private const int MatchesBetweenWords = 2;

    /// <summary>
    /// The pause ends after this time even if the player has finished no match. Players who come at the same hour every day then see something every
    /// second day.
    /// </summary>
    private const int LongestPauseHours = 40;

    /// <summary>The mark of a new feature disappears after this many matches, even if the player hasn't opened it.</summary>
    private const int MatchesWithMark = 10;

    /// <summary>After this many days without news, something new is announced even to players who haven't finished any match since.</summary>
    private const int SilentDays = 3;

    /// <summary>Prefix of the flags for features that the player knows. Tutorials check these flags.</summary>
    private const string MetFlagStart = "met_";

    /// <summary>The number of matches the player had finished when something was last shown automatically.</summary>
    private int _lastTold = -1;

    /// <summary>The number of matches the player had finished when they were last in the lobby.</summary>
    private int _lastHome;

    /// <summary>True if the player has started the next match directly after the last one, without returning to the home screen.</summary>
    public bool HasPassedHome => GamesPlayed - _lastHome > 1;

    /// <summary>True if something was shown automatically since the last match, or since the start of the game. Reminders then wait.</summary>
    public bool HasSpoken => _lastTold == GamesPlayed;

    /// <summary>
    /// True if news, a reminder or an offer was shown after this match or the one before. Only prizes are shown during this pause, which continues
    /// after a restart.
    /// </summary>
    public static bool IsPausing =>
        GamesPlayed - GameState.Player.GetFlag(LastWordFlag, -MatchesBetweenWords) < MatchesBetweenWords
        && GameState.Player.GetTimeSinceTimer(LastWordFlag) < LongestPauseHours * 3600;

    /// <summary>True if something new was announced in the last matches, or during the pause after a reminder or offer.</summary>
    public static bool HasHeardNews => IsPausing || GamesPlayed - GameState.Player.GetFlag(LastNewsFlag, -MatchesForNews) < MatchesForNews;

    /// <summary>
    /// True if something new can be announced: after one match in three, and every few days to players who only play the word game.
    /// </summary>
    public static bool CanHearNews => !HasHeardNews || (!IsPausing && GameState.Player.GetTimeSinceTimer(LastNewsFlag) >= SilentDays * 24 * 3600);

    /// <summary>True if an unlocked feature still has to be announced.</summary>
    public static bool HasNews => CanShowFeatureUnlockedDialog(out _, out _);

    /// <summary>Returns the number of matches that unlocked the next feature to be announced, or null if there is none.</summary>
    public static int? OpeningOfNews => CanShowFeatureUnlockedDialog(out int featureEtid, out _) ? Feature.GetOpeningMatch(featureEtid) : null;

    private static int GamesPlayed => GameState.Player.PlayerStats?.GamesPlayed ?? 0;

    /// <summary>Records that the player is in the lobby.</summary>
    public void MarkHome() => _lastHome = GamesPlayed;

    /// <summary>Records that something new was announced. Nothing else is announced in the next matches.</summary>
    public void MarkNewsHeard() => MarkNewsHeard(MatchesForNews);

    /// <inheritdoc cref="MarkNewsHeard()"/>
    /// <param name="matches">The number of matches without other news, including the current visit.</param>
    public void MarkNewsHeard(int matches)
    {
        BeginPause(Math.Min(matches, MatchesBetweenWords));
        PlayerCommand.EnqueueTogether(SetFlagCommand.Create(LastNewsFlag, GamesPlayed - MatchesForNews + matches), SetTimerCommand.Create(LastNewsFlag)).WrapErrors();
    }

    /// <summary>Records that a reminder or an offer was shown.</summary>
    public void MarkReminded() => BeginPause(MatchesBetweenWords);

    /// <summary>Records that something was shown, such as a prize. No reminder is shown until after the next match.</summary>
    public void MarkSpoken() => _lastTold = GamesPlayed;

    private void BeginPause(int matches)
    {
        MarkSpoken();
        PlayerCommand.EnqueueTogether(SetFlagCommand.Create(LastWordFlag, GamesPlayed - MatchesBetweenWords + matches), SetTimerCommand.Create(LastWordFlag)).WrapErrors();
    }

    /// <summary>Returns the given player's state, which can be changed, or a read-only view of the current player's state.</summary>
    public static FtueUnlockingFeaturesState GetState(Player? player = null) =>
        player is null ? GameState.Player.FtueUnlockingFeaturesState ?? new() : player.FtueUnlockingFeaturesState ??= new();

    public static bool HasSeenNewFeatureDialog(int featureEtid) => GetState().NewDialogSeenCountByFeatureEtid.GetValueOrDefault(featureEtid) > 0;

    /// <summary>Returns true if the player has opened the feature, or if it was announced.</summary>
    public static bool HasMet(int featureEtid) => GameState.Player.GetFlag(MetFlagStart + ET.GetName(featureEtid), 0) != 0 || HasSeenNewFeatureDialog(featureEtid);

    /// <summary>
    /// Returns true if the feature was unlocked in one of the last matches and the player hasn't opened it yet. Its button then has a mark.
    /// </summary>
    public static bool IsNew(int featureEtid) =>
        Feature.GetOpeningMatch(featureEtid) is > 0 and var opening && GamesPlayed < opening + MatchesWithMark && Feature.IsUnlocked(featureEtid) && !HasMet(featureEtid);

    /// <summary>Records that the player has opened a feature, so that it needs neither an announcement nor a tutorial.</summary>
    public static void MarkMet(int featureEtid)
    {
        string flag = MetFlagStart + ET.GetName(featureEtid);
        if (GameState.Player.GetFlag(flag, 0) == 0)
        {
            SetFlagCommand.Create(flag, 1).Enqueue().WrapErrors();
        }

        if (!HasSeenNewFeatureDialog(featureEtid) && FindPrompt(featureEtid) is not null)
        {
            MarkFeatureSeen(featureEtid).WrapErrors();
        }
    }

    /// <summary>Shows the next announcement, unless a dialog or tutorial is open. Returns false if nothing was shown.</summary>
    public bool TryShowFeatureUnlockedDialog()
    {
        if (!ServiceLocator.UI.CanSpeak || !CanShowFeatureUnlockedDialog(out int featureEtid, out var prompt))
        {
            return false;
        }

        FeatureUnlockedDialog.Display(featureEtid, prompt);
        MarkFeatureSeen(featureEtid).WrapErrors();
        return true;
    }

    /// <summary>Records once that a feature was unlocked for the player.</summary>
    public static void LogFeatureUnlockedIfRequired(int featureEtid)
    {
        if (!GetState().LoggedUnlocksByFeatureEtid.GetValueOrDefault(featureEtid))
        {
            LogFeatureUnlockedCommand.Create(featureEtid).Enqueue().WrapErrors();
        }
    }

    /// <summary>Opens the feature after its announcement, if it has a screen or dialog to open.</summary>
    public void PopFeatureContext(int featureEtid)
    {
        if (featureEtid == KnownETs.FeatureLetrix)
        {
            PopLetrixContext().WrapErrors();
        }
        else if (featureEtid == KnownETs.FeatureDuelJourney)
        {
            ServiceLocator.UI.ActiveScene?.ShowScreen(MainScene.DuelJourneyScreenViewId);
        }
        else if (featureEtid == KnownETs.FeatureRaceMode && RaceModeManager.IsActive)
        {
            ServiceLocator.RaceMode.OpenDialog().WrapErrors();
        }
    }

    /// <summary>Opens today's word, unless the player has already finished it.</summary>
    public static async Task PopLetrixContext()
    {
        var letrix = ServiceLocator.LetrixManager;
        int board = letrix.EasyBoardEtid;
        if (await letrix.GetActiveWord(board) is LetrixTimeLimitedWord { IsValid: true } word
            && !(letrix.TryGetBoardWordState(word, out var state) && state.Finished))
        {
            await letrix.BeginLetrixGame(board, "popup", "", isProgressionQuest: false);
        }
    }

    /// <summary>Resets all announcements, for developers.</summary>
    public static void ResetFeatureUnlocks(Player player) => player.FtueUnlockingFeaturesState = null;

    private static bool CanShowFeatureUnlockedDialog(out int featureEtid, [NotNullWhen(true)] out FeatureUnlockedPrompt? prompt)
    {
        foreach (var template in GameState.Player.GetEntityTemplatesByTag(EntityTag.Feature, includeAbstract: false).OrderBy(template => Feature.GetOpeningMatch(template.EntityTemplateId)))
        {
            prompt = FindPrompt(template.EntityTemplateId);
            if (prompt?.DialogAsset is not { Path: var dialog } || HasSeenNewFeatureDialog(template.EntityTemplateId) || !Feature.IsUnlocked(template.EntityTemplateId)
                || !ServiceLocator.AssetManager.HasLayout(dialog))
            {
                continue;
            }

            if (prompt.Requirements?.Skip is not { Count: > 0 } skip || !Passes(skip))
            {
                featureEtid = template.EntityTemplateId;
                return true;
            }

            // Players who have played on since then already know the feature.
            MarkFeatureSeen(template.EntityTemplateId).WrapErrors();
        }

        featureEtid = 0;
        prompt = null;
        return false;
    }

    private static FeatureUnlockedPrompt? FindPrompt(int featureEtid) =>
        GameState.Player.GetEntityTemplateById(featureEtid)?.Components?.Feature?.FeatureUnlockedPrompts.FirstOrDefault(p => Passes(p.Requirements?.Visible));

    private static bool Passes(IEnumerable<Requirement>? requirements) =>
        requirements is null || ServiceLocator.Requirements.CheckRequirements([.. requirements], GameState.Player, GameTime.Now);

    private static Task MarkFeatureSeen(int featureEtid)
    {
        LogFeatureUnlockedIfRequired(featureEtid);
        return MarkGenericNewFeatureDialogSeenCommand.Create(featureEtid).Enqueue();
    }
}
