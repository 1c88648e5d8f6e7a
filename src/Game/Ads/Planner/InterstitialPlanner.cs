namespace Studio.Game;

/// <summary>
/// Decides when to show unsolicited adverts, offers, reminders and questions. At a few points of the game, it selects the first prompt that is due.
/// After any prompt, a cooldown of about one match follows. To avoid interrupting play, offers, wheels and questions are only shown on the home
/// screen; between turns there are only adverts.
/// </summary>
public static partial class InterstitialPlanner
{
    public const float GlobalCoolDownSeconds = 240;

    /// <summary>The context for the time between two turns of a match.</summary>
    public const string BetweenTurns = "match_round_over";

    private const string AtHome = "lobby_auto_pop";

    /// <summary>True to show no prompts at all, for tests and developers.</summary>
    public static bool IsSilent { get => GameApp.Current.State.ArePromptsSilent; set => GameApp.Current.State.ArePromptsSilent = value; }

    /// <summary>True if a prompt was shown recently. Also checked by prompts that aren't planned here.</summary>
    public static bool IsCoolingDown => IsSilent || Now - GameApp.Current.State.LastPromptTime < GlobalCoolDownSeconds;

    private static double Now => GameApp.Current.Clock.RealTime;

    /// <summary>Returns the next prompt for the home screen, or null if there is none. Call this only when no rewards are pending.</summary>
    public static InterstitialResult? GetAutoHomeScenePrompt()
    {
        if (!CanPrompt)
        {
            return null;
        }

        var due = _atHome.Select(find => find(AtHome)).OfType<InterstitialResult>();
        return due.FirstOrDefault() is { IsOffer: true } ? ChooseOffer(due.Where(result => result.IsOffer)) : due.FirstOrDefault();
    }

    /// <summary>
    /// Returns the advert to show after a turn or a word level, or null if there is none. Adverts that come with a subscription offer are postponed
    /// to the end of the match, because players don't want to read offers between turns.
    /// </summary>
    /// <param name="context"><see cref="BetweenTurns"/> or "letrix".</param>
    public static InterstitialResult? GetMatchPrompt(string context) => CanPrompt && !(context == BetweenTurns && IsWayOutDue) ? GetAdPrompt(context) : null;

    /// <summary>
    /// Returns the advert that was postponed to the end of the match together with its subscription offer, or null if there is none.
    /// </summary>
    public static InterstitialResult? GetMatchEndPrompt() => CanPrompt && IsWayOutDue ? GetAdPrompt("match_over") : null;

    /// <summary>
    /// Returns the advert to show when a match starts, or null. Only for players in an experiment, and only before the first advert of a session.
    /// </summary>
    public static InterstitialResult? GetPlayMatchClickPrompt() =>
        CanPrompt && !GameState.Player.SessionWatchedAdOnClickPlay && GameState.Player.GetExperimentVariant("itt_session_v2", 0) != 0
            ? GetAdPrompt("play_match_click")
            : null;

    /// <summary>Returns the advert to show after a solo match, or null if there is none.</summary>
    public static InterstitialResult? GetSoloChallengeMatchPrompt() => IsCoolingDown ? null : GetAdPrompt("level_over");

    /// <summary>Starts the cooldown for the next prompt.</summary>
    public static void MarkPrompted() => GameApp.Current.State.LastPromptTime = Now;

    /// <summary>Shows and records a prompt. Returns true if the player accepted it.</summary>
    /// <param name="show">Replaces the dialog in tests of the pacing, and returns the player's answer.</param>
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

    /// <summary>Shows the prompt, if there is one.</summary>
    public static Task<bool> TryDisplay(InterstitialResult? result) => result is null ? Task.FromResult(false) : Display(result);

    /// <summary>
    /// Chooses one of several offers, since they share a cooldown. Those that fit the player's situation take precedence; otherwise the offers take
    /// turns.
    /// </summary>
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
