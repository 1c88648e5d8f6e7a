namespace Studio.Game;

/// <summary>The state of a tier of the league booster. The states of the tier's layout have the same names.</summary>
public enum LeagueBoosterTierState
{
    /// <summary>This tier is active.</summary>
    Active,

    /// <summary>The tier can be started.</summary>
    Buy,

    /// <summary>The tier below must be active first.</summary>
    Lock,

    /// <summary>A higher tier is active.</summary>
    Inactive,
}
