using System.Diagnostics.CodeAnalysis;

namespace Studio.Game;

/// <summary>Announces the larger features once when they have opened, in their order, and leaves the player in peace in between. The others wait with a mark until they are opened.</summary>
public sealed class FtueUnlockingFeaturesManager
{
    private const string LastNewsFlag = "last_news_after_match";
    private const string LastWordFlag = "last_word_after_match";

    /// <summary>Something new is told in one match of so many.</summary>
    public const int MatchesForNews = 3;

    /// <summary>News, reminders and offers come after every second match at most. Prizes don't count.</summary>
    private const int MatchesBetweenWords = 2;

    /// <summary>The pause ends after this time even without a match: on the day after next, at the same hour.</summary>
    private const int LongestPauseHours = 40;

    /// <summary>A feature that was not opened for so many matches is no longer marked as new.</summary>
    private const int MatchesWithMark = 10;

    /// <summary>After so many days without news, who plays no matches hears of something new, too.</summary>
    private const int SilentDays = 3;

    /// <summary>Before the name of a feature; tutorials ask for it.</summary>
    private const string MetFlagStart = "met_";

    /// <summary>How many matches the player had finished when something last spoke to them by itself.</summary>
    private int _lastTold = -1;

    /// <summary>How many matches the player had finished when he was last in the lobby.</summary>
    private int _lastHome;

    /// <summary>The player goes on from one match to the next, past all that home would tell him.</summary>
    public bool HasPassedHome => GamesPlayed - _lastHome > 1;

    /// <summary>Something has spoken to the player by itself since the last match, or since the start: reminders wait.</summary>
    public bool HasSpoken => _lastTold == GamesPlayed;

    /// <summary>The pause of all that speaks at home and brings no prize: something has, after this match or the one before. It outlives a restart.</summary>
    public static bool IsPausing =>
        GamesPlayed - GameState.Player.GetFlag(LastWordFlag, -MatchesBetweenWords) < MatchesBetweenWords
        && GameState.Player.GetTimeSinceTimer(LastWordFlag) < LongestPauseHours * 3600;

    /// <summary>The player has heard of something new in the last matches, or of anything else just now.</summary>
    public static bool HasHeardNews => IsPausing || GamesPlayed - GameState.Player.GetFlag(LastNewsFlag, -MatchesForNews) < MatchesForNews;

    /// <summary>Something new can be told: in one match of three, and now and then to players who are there for the words only.</summary>
    public static bool CanHearNews => !HasHeardNews || (!IsPausing && GameState.Player.GetTimeSinceTimer(LastNewsFlag) >= SilentDays * 24 * 3600);

    /// <summary>A feature has opened that the player has not heard of.</summary>
    public static bool HasNews => CanShowFeatureUnlockedDialog(out _, out _);

    /// <summary>After how many matches the feature opened that is announced next; null where there is none.</summary>
    public static int? OpeningOfNews => CanShowFeatureUnlockedDialog(out int featureEtid, out _) ? Feature.GetOpeningMatch(featureEtid) : null;

    private static int GamesPlayed => GameState.Player.PlayerStats?.GamesPlayed ?? 0;

    /// <summary>Notes that the player is in the lobby.</summary>
    public void MarkHome() => _lastHome = GamesPlayed;

    /// <summary>Notes that the player has heard news: nothing else is announced in the next matches.</summary>
    public void MarkNewsHeard() => MarkNewsHeard(MatchesForNews);

    /// <inheritdoc cref="MarkNewsHeard()"/>
    /// <param name="matches">How many, with this visit.</param>
    public void MarkNewsHeard(int matches)
    {
        BeginPause(Math.Min(matches, MatchesBetweenWords));
        PlayerCommand.EnqueueTogether(SetFlagCommand.Create(LastNewsFlag, GamesPlayed - MatchesForNews + matches), SetTimerCommand.Create(LastNewsFlag)).WrapErrors();
    }

    /// <summary>Notes that home has reminded the player of something, or offered it.</summary>
    public void MarkReminded() => BeginPause(MatchesBetweenWords);

    /// <summary>Notes that the player was told something, such as a prize: no reminder comes before the next match.</summary>
    public void MarkSpoken() => _lastTold = GamesPlayed;

    private void BeginPause(int matches)
    {
        MarkSpoken();
        PlayerCommand.EnqueueTogether(SetFlagCommand.Create(LastWordFlag, GamesPlayed - MatchesBetweenWords + matches), SetTimerCommand.Create(LastWordFlag)).WrapErrors();
    }

    /// <summary>The state to change, or without a player the current one's to read.</summary>
    public static FtueUnlockingFeaturesState GetState(Player? player = null) =>
        player is null ? GameState.Player.FtueUnlockingFeaturesState ?? new() : player.FtueUnlockingFeaturesState ??= new();

    public static bool HasSeenNewFeatureDialog(int featureEtid) => GetState().NewDialogSeenCountByFeatureEtid.GetValueOrDefault(featureEtid) > 0;

    /// <summary>The player has found a feature, or was told of it.</summary>
    public static bool HasMet(int featureEtid) => GameState.Player.GetFlag(MetFlagStart + ET.GetName(featureEtid), 0) != 0 || HasSeenNewFeatureDialog(featureEtid);

    /// <summary>The feature has opened in one of the last matches, and the player hasn't looked at it yet: its button says so.</summary>
    public static bool IsNew(int featureEtid) =>
        Feature.GetOpeningMatch(featureEtid) is > 0 and var opening && GamesPlayed < opening + MatchesWithMark && Feature.IsUnlocked(featureEtid) && !HasMet(featureEtid);

    /// <summary>The player has found a feature: neither an announcement nor a tutorial need lead there any more.</summary>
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

    /// <summary>Shows the next announcement that is due, if nothing else speaks to the player.</summary>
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

    /// <summary>Notes, once, that a feature has opened for the player, as the game finds out by announcing it.</summary>
    public static void LogFeatureUnlockedIfRequired(int featureEtid)
    {
        if (!GetState().LoggedUnlocksByFeatureEtid.GetValueOrDefault(featureEtid))
        {
            LogFeatureUnlockedCommand.Create(featureEtid).Enqueue().WrapErrors();
        }
    }

    /// <summary>Takes the player from the announcement into the feature, if it has a screen of its own.</summary>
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

    /// <summary>Opens today's word, unless the player has finished it.</summary>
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

    /// <summary>Lets the player hear of every feature again, for developers.</summary>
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

            // Whoever has played on since knows it already.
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
