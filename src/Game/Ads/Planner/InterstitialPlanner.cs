namespace Studio.Game;

/// <summary>
/// Decides what comes up without the player having asked for it: adverts, offers, reminders, questions. At each of a few moments of the game it
/// takes the first thing that is due. Whatever it was, nothing else follows for about a match. Who plays wants to play: offers, wheels and questions
/// wait until the player is home, and only adverts come between turns.
/// </summary>
public static partial class InterstitialPlanner
{
    public const float GlobalCoolDownSeconds = 240;

    /// <summary>The moment between two turns of a match.</summary>
    public const string BetweenTurns = "match_round_over";

    private const string AtHome = "lobby_auto_pop";

    /// <summary>No prompt comes up, so that tests and developers see what they look for.</summary>
    public static bool IsSilent { get => GameApp.Current.State.ArePromptsSilent; set => GameApp.Current.State.ArePromptsSilent = value; }

    /// <summary>Something has come up a moment ago. What isn't planned here asks, too.</summary>
    public static bool IsCoolingDown => IsSilent || Now - GameApp.Current.State.LastPromptTime < GlobalCoolDownSeconds;

    private static double Now => GameApp.Current.Clock.RealTime;

    /// <summary>What may come up at home, when nothing that was won waits for the player; null for nothing.</summary>
    public static InterstitialResult? GetAutoHomeScenePrompt()
    {
        if (!CanPrompt)
        {
            return null;
        }

        var due = _atHome.Select(find => find(AtHome)).OfType<InterstitialResult>();
        return due.FirstOrDefault() is { IsOffer: true } ? ChooseOffer(due.Where(result => result.IsOffer)) : due.FirstOrDefault();
    }

    /// <summary>The advert that may come up after a turn or a word; null for none. Nobody wants to read an offer between two turns: the advert that brings one waits for the match's end.</summary>
    /// <param name="context"><see cref="BetweenTurns"/> or "letrix".</param>
    public static InterstitialResult? GetMatchPrompt(string context) => CanPrompt && !(context == BetweenTurns && IsWayOutDue) ? GetAdPrompt(context) : null;

    /// <summary>The advert that has waited for the end of a match, with the offer that comes before it; null for none.</summary>
    public static InterstitialResult? GetMatchEndPrompt() => CanPrompt && IsWayOutDue ? GetAdPrompt("match_over") : null;

    /// <summary>What may come up when a match begins: only before the first advert of a session, for players of an experiment.</summary>
    public static InterstitialResult? GetPlayMatchClickPrompt() =>
        CanPrompt && !GameState.Player.SessionWatchedAdOnClickPlay && GameState.Player.GetExperimentVariant("itt_session_v2", 0) != 0
            ? GetAdPrompt("play_match_click")
            : null;

    /// <summary>What may come up after a match that the player has played alone; null for nothing.</summary>
    public static InterstitialResult? GetSoloChallengeMatchPrompt() => IsCoolingDown ? null : GetAdPrompt("level_over");

    /// <summary>Begins the pause before anything else may come up.</summary>
    public static void MarkPrompted() => GameApp.Current.State.LastPromptTime = Now;

    /// <summary>Shows what was planned, and counts it; true when the player took it.</summary>
    /// <param name="show">Answers in place of the player, for tests of the pace.</param>
    public static async Task<bool> Display(InterstitialResult result, Func<InterstitialResult, Task<bool>>? show = null)
    {
        Count(result);
        MarkPrompted();
        Turns.End(NameTurn(result));
        RecordForcedInterstitialViewedCommand.Create("", result.PacedEtid).Enqueue().WrapErrors();
        var (showUsual, hasAnswer) = _prompts[result.EntityTemplateId];
        bool isTaken = await (show ?? showUsual)(result);
        if (!hasAnswer)
        {
            return isTaken;
        }

        RecordForcedInterstitialResultCommand.Create(result.PacedEtid, isTaken).Enqueue().WrapErrors();
        return isTaken || (result.NestedResult is { } next && await Display(next, show));
    }

    /// <summary>Shows a prompt if there is one.</summary>
    public static Task<bool> TryDisplay(InterstitialResult? result) => result is null ? Task.FromResult(false) : Display(result);

    /// <summary>Only one offer comes on a day: what fits the moment, or else the one whose turn it is.</summary>
    private static InterstitialResult? ChooseOffer(IEnumerable<InterstitialResult> offers) =>
        Turns.Choose(offers.GroupBy(offer => offer.FitsMoment).MaxBy(group => group.Key)!, NameTurn);

    private static string NameTurn(InterstitialResult result) => "offer_" + ET.GetName(result.PacedEtid);

    private static bool CanPrompt => !ServiceLocator.UXScripts.IsScriptActive && !IsCoolingDown;

    private static void Count(InterstitialResult result) => Stats.Count(
        StatsAction.interstitial_planner_prompt,
        (StatsProp.interstitial_planner_type, ET.GetName(result.EntityTemplateId)),
        (StatsProp.interstitial_planner_context, result.Context),
        (StatsProp.is_interstitial_ready, ServiceLocator.Ads.IsInterstitialReady()),
        (StatsProp.is_highcpm_interstitial_ready, ServiceLocator.Ads.IsHighCPMInterstitialReady()),
        (StatsProp.is_rewarded_video_ready, ServiceLocator.Ads.IsRewardedAdReady()),
        (StatsProp.is_highcpm_rewarded_video_ready, ServiceLocator.Ads.IsHighCPMRewardedAdReady()));
}
