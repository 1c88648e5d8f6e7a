namespace Studio.Game;

/// <summary>Selects another goal for the current day, and resets the player's progress.</summary>
public sealed partial class ResetSoloChallengeCommand : ISimpleCommand
{
    public static PlayerCommand Create() => new() { ResetSoloChallenge = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        SoloChallengeState.Of(player).BeginDay(player, now);
        return PlayerCommandResult.OK();
    }
}
