namespace Studio.Game;

/// <summary>Asks how a season ended.</summary>
public sealed class LeagueRewardsDialogParams : BaseDialogParams<bool>
{
    public LeagueRewardsDialogParams()
    {
        Result = true;
    }

    public required LeagueReward Reward { get; init; }

    /// <summary>The lobby opens the league's tab afterwards.</summary>
    public bool OpenLeagueDialogOnClose { get; init; }
}
