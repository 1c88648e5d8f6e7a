namespace Studio.Game;

/// <summary>Brings the goal of the day. One that is there stays.</summary>
public sealed partial class InitSoloChallengeCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create() => new() { InitSoloChallenge = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        SoloChallengeState.Of(player).Refresh(player, now);
        return PlayerCommandResult.OK();
    }
}
