namespace Studio.Game;

// The tutorials that the lobby begins by itself.
public sealed partial class LobbyScreenView
{
    private const string AchievementsFlag = "achievements_ftue_seen";

    /// <summary>Begins the first tutorial that is due, unless the player has heard of something new since the last match.</summary>
    private bool BeginLesson()
    {
        if (FtueUnlockingFeaturesManager.HasHeardNews)
        {
            return false;
        }

        var scripts = ServiceLocator.UXScripts;
        if (scripts.LookForAndStartScripts(UxScriptContext.LobbyScreenContext))
        {
            Stats.Count(StatsAction.ftue_view_main_lobby);
            return true;
        }

        return (TabContainer.ActiveTab == HomeTabButton && DailyChallengeManager.TryIntroduce())
            || BeginAchievementsLesson()
            || (IsOpenElsewhere(EventsTabButton) && ServiceLocator.Events.Enabled && scripts.LookForAndStartScripts(UxScriptContext.LobbyScreenContextEvents));
    }

    private bool BeginAchievementsLesson()
    {
        if (!IsOpenElsewhere(AchievementsTabButton))
        {
            return false;
        }

        if (GameState.Player.GetFlag(AchievementsFlag, 0) != 1)
        {
            SetFlagCommand.Create(AchievementsFlag, 1).Enqueue().WrapErrors();
        }

        return ServiceLocator.UXScripts.LookForAndStartScripts(UxScriptContext.LobbyScreenContextAchievements);
    }

    /// <summary>The tab can be opened, and the player is on another one.</summary>
    private bool IsOpenElsewhere(TabButton? button) => button is { IsActive: false, Contents: BaseHomeTabContent { CanOpen: true } };
}
