namespace Studio.Game;

/// <summary>Takes a group away from a player for whom it is closed.</summary>
public sealed partial class RemoveAchievementGroupStateCommand : ISimpleCommand
{
    public static PlayerCommand Create(int achievementGroupEtid) =>
        new() { RemoveAchievementGroupState = new() { AchievementGroupEtid = achievementGroupEtid } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        player.AchievementGroupStates.Remove(AchievementGroupEtid);
        return PlayerCommandResult.OK();
    }
}
