namespace Studio.Game;

/// <summary>Selects the goal of the day, unless that has already been done.</summary>
public sealed partial class InitSoloChallengeCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create() => new() { InitSoloChallenge = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        SoloChallengeState.Of(player).Refresh(player, now);
        return PlayerCommandResult.OK();
    }
}
