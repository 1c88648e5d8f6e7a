namespace Studio.Game;

/// <summary>Parameters of <see cref="LeagueBoosterDialog"/>.</summary>
public sealed class LeagueBoosterDialogParams : BaseDialogParams<bool>
{
    public LeagueBoosterDialogParams()
    {
        Result = true;
    }

    /// <summary>Where the dialog was opened from, for analytics.</summary>
    public string Source { get; init; } = "";
}
