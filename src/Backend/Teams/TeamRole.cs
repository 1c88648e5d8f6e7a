namespace Studio.Backend;

/// <summary>The role of a member. Games use the same values.</summary>
internal enum TeamRole
{
    Member,

    /// <summary>Can accept and remove members.</summary>
    Officer,
    Leader,
}
