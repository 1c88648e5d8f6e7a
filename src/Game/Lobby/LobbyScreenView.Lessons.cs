namespace Studio.Game;

// The tutorials that the lobby begins by itself.
public sealed partial class LobbyScreenView
{
    private const string AchievementsFlag = "achievements_ftue_seen";

    /// <summary>Where tutorials may begin now.</summary>
    private IEnumerable<UxScriptContext> LessonContexts
    {
        get
        {
            yield return UxScriptContext.LobbyScreenContext;
            if (TabContainer.ActiveTab == HomeTabButton && DailyChallengeManager.IsIntroduced)
            {
                yield return UxScriptContext.DailyChallengeFtue;
            }

            if (IsOpenElsewhere(AchievementsTabButton))
            {
                yield return UxScriptContext.LobbyScreenContextAchievements;
            }

            if (IsOpenElsewhere(EventsTabButton) && ServiceLocator.Events.Enabled)
            {
                yield return UxScriptContext.LobbyScreenContextEvents;
            }

            if (IsOpenElsewhere(RewardedTabButton) && ServiceLocator.RewardedPlay.CanCashOut)
            {
                yield return UxScriptContext.RewardedAppCashoutContext;
            }
        }
    }

    /// <summary>
    /// Begins the tutorial of the feature that opened first, unless the player has heard of something new since the last match, or something
    /// else that opened earlier is still to be announced.
    /// </summary>
    private bool BeginLesson()
    {
        if (FtueUnlockingFeaturesManager.HasHeardNews)
        {
            return false;
        }

        var scripts = ServiceLocator.UXScripts;
        if (scripts.WasTurnedAway)
        {
            scripts.WasTurnedAway = false;
            return false;
        }

        var due =
            from context in LessonContexts
            let script = scripts.Peek(context)
            where script is not null
            let opening = Feature.GetOpeningMatch(script!.Requirements)
            orderby opening
            select (Context: context, Opening: opening);
        if (due.ToList() is not [var next, ..] || HomePrompts.OpeningOfNews < next.Opening)
        {
            return false;
        }

        if (next.Context == UxScriptContext.LobbyScreenContext)
        {
            Stats.Count(StatsAction.ftue_view_main_lobby);
        }
        else if (next.Context == UxScriptContext.LobbyScreenContextAchievements)
        {
            SetFlagCommand.Create(AchievementsFlag, 1).Enqueue().WrapErrors();
        }

        return scripts.LookForAndStartScripts(next.Context);
    }

    /// <summary>The tab can be opened, and the player is on another one.</summary>
    private static bool IsOpenElsewhere(TabButton? button) => button is { IsActive: false, SceneObject.ActiveSelf: true, Contents: BaseHomeTabContent { CanOpen: true } };
}
