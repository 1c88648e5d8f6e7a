namespace Studio.Game;

/// <summary>Removes a group that is no longer available to the player.</summary>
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
