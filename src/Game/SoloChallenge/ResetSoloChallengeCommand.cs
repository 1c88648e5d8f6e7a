namespace Studio.Game;

/// <summary>Brings another goal for the day that runs, as if nothing had been played.</summary>
public sealed partial class ResetSoloChallengeCommand : ISimpleCommand
{
    public static PlayerCommand Create() => new() { ResetSoloChallenge = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        SoloChallengeState.Of(player).BeginDay(player, now);
        return PlayerCommandResult.OK();
    }
}
