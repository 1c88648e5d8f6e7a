using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>
/// Buys more time for the season that has just ended. This is possible once for each season. Charges nothing if the season can't be extended or the
/// player can't pay.
/// </summary>
public sealed partial class ExtendSeasonalAchievementCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<ExtendSeasonalAchievementCommand>();

    public static PlayerCommand Create(int achievementEtid) => new() { ExtendSeasonalAchievement = new() { SeasonalAchievementEtid = achievementEtid } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (player.SeasonalAchievementState?.ActiveState is { } active && active.Etid == SeasonalAchievementEtid
            && player.GetEntityTemplateById(active.Etid) is { Components.SeasonalAchievement: { } rules } template
            && new SeasonalAchievement(player, template, active.StartDateYear).CanExtend(now)
            && player.GetGems(now) >= rules.LastChanceCoinCost)
        {
            player.GrantResource(KnownETs.Gems, -rules.LastChanceCoinCost, now, new GrantContext(GrantContextType.SeasonalAchievementContinue));
            var state = player.AchievementStates[active.Etid];
            state.SeasonalExtendedEndTimestamp = Timestamp.FromDateTime(now.AddSeconds(rules.LastChanceSeconds));
            state.SeasonalDidExtend = true;
        }
        else
        {
            _log.Warn($"The season {SeasonalAchievementEtid} can't be extended");
        }

        return PlayerCommandResult.OK();
    }
}
