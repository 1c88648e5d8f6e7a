namespace Studio.Game;

/// <summary>Notes when an achievement came into the game for the player. What is known already stays.</summary>
public sealed partial class CreateAchievementStateCommand : ISimpleCommand
{
    public static PlayerCommand Create(int achievementEtid) => new() { CreateAchievementState = new() { AchievementEtid = achievementEtid } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        player.GetOrAddAchievementState(AchievementEtid);
        return PlayerCommandResult.OK();
    }
}
