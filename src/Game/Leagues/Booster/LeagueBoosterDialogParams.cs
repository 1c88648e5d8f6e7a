namespace Studio.Game;

/// <summary>Asks for the league boosters.</summary>
public sealed class LeagueBoosterDialogParams : BaseDialogParams<bool>
{
    public LeagueBoosterDialogParams()
    {
        Result = true;
    }

    /// <summary>What led here.</summary>
    public string Source { get; init; } = "";
}
