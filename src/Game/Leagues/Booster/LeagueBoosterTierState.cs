namespace Studio.Game;

/// <summary>What the player can do with a tier of the league booster; its looks are named after these.</summary>
public enum LeagueBoosterTierState
{
    /// <summary>The booster runs on this tier.</summary>
    Active,

    /// <summary>The tier can be started now.</summary>
    Buy,

    /// <summary>The one below must run first.</summary>
    Lock,

    /// <summary>A higher one runs.</summary>
    Inactive,
}
