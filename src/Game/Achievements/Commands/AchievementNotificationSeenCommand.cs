namespace Studio.Game;

/// <summary>Records that the player has been notified of the highest tier that they have reached.</summary>
public sealed partial class AchievementNotificationSeenCommand : ISimpleCommand
{
    public static PlayerCommand Create(int achievementEtid) => new() { AchievementNotificationSeen = new() { AchievementEtid = achievementEtid } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (player.GetEntityTemplateById(AchievementEtid) is { Components.Achievement: not null } template
            && player.AchievementStates.TryGetValue(AchievementEtid, out var state))
        {
            state.NotifTierIndex = new AchievementProgress(player, template).MaxClaimableTierIndex;
        }

        return PlayerCommandResult.OK();
    }
}
