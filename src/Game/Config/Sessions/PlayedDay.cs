using System.Globalization;

namespace Studio.Game;

/// <summary>
/// Counts the days on which the player plays. A day begins when the game starts or, if the game was left open overnight, with the first touch.
/// </summary>
public static class PlayedDay
{
    /// <summary>Counts today as played, unless it already is.</summary>
    public static void Begin()
    {
        var player = GameState.Player;
        int day = GameTime.Now.DayIndex();
        bool isNewDay = day != player.DauDate;
        ServiceLocator.Achievements.SetNewDay(isNewDay);
        if (isNewDay)
        {
            ServiceLocator.Analytics.LogInventory();
            Stats.Count(
                StatsAction.dau,
                (StatsProp.level, player.HighestLevelCompleted.ToString("N0", CultureInfo.InvariantCulture)),
                (StatsProp.is_subscriber, player.IsSubscriptionActive),
                (StatsProp.is_facebook_connected, ServiceLocator.Social.SocialNetworks?.Facebook?.IsConnected == true),
                (StatsProp.team_type, Stats.GetTeamType(ServiceLocator.Teams.MyTeam?.IsNewbieGuild)));
            LogDAUCommand.Create(day).Enqueue().WrapErrors();
            ServiceLocator.Analytics.LogDAU();
        }
    }
}
