namespace Studio.Game;

/// <summary>Records when an achievement became available to the player, unless it is already known.</summary>
public sealed partial class CreateAchievementStateCommand : ISimpleCommand
{
    public static PlayerCommand Create(int achievementEtid) => new() { CreateAchievementState = new() { AchievementEtid = achievementEtid } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        player.GetOrAddAchievementState(AchievementEtid);
        return PlayerCommandResult.OK();
    }
}
