namespace Studio.Game;

/// <summary>Parameters of <see cref="LeagueRewardsDialog"/>.</summary>
public sealed class LeagueRewardsDialogParams : BaseDialogParams<bool>
{
    public LeagueRewardsDialogParams()
    {
        Result = true;
    }

    public required LeagueReward Reward { get; init; }

    /// <summary>True to open the league's tab afterwards.</summary>
    public bool OpenLeagueDialogOnClose { get; init; }
}
