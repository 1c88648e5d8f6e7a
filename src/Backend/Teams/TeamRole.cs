namespace Studio.Backend;

/// <summary>What a member may do, as games count it.</summary>
internal enum TeamRole
{
    Member,

    /// <summary>Lets others in, and sends members away.</summary>
    Officer,
    Leader,
}
