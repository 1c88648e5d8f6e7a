namespace Studio.Game;

// Where the lobby has room for tutorials. Which of them begins is for UXScriptManager.BeginLesson.
public sealed partial class LobbyScreenView
{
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

    /// <summary>The tab can be opened, and the player is on another one.</summary>
    private static bool IsOpenElsewhere(TabButton? button) => button is { IsActive: false, SceneObject.ActiveSelf: true, Contents: BaseHomeTabContent { CanOpen: true } };
}
