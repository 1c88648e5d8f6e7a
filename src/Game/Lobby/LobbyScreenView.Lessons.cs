namespace Studio.Game;

// The contexts in which the lobby can show tutorials. UXScriptManager.BeginLesson chooses the tutorial.
public sealed partial class LobbyScreenView
{
    /// <summary>The contexts that are possible now.</summary>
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

    /// <summary>Returns true if the tab can be opened and isn't the active one.</summary>
    private static bool IsOpenElsewhere(TabButton? button) => button is { IsActive: false, SceneObject.ActiveSelf: true, Contents: BaseHomeTabContent { CanOpen: true } };
}
