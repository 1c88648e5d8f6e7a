namespace Studio.Game;

/// <summary>How the player's game looks: the dice tiles that they own.</summary>
public sealed partial class CosmeticsState
{
    /// <summary>Gives a tile at its first level, and tells whether it is new. One that the player owns already keeps its level.</summary>
    public bool UnlockTile(int tileEtid) => TileStates.TryAdd(tileEtid, new TileStyleState { Level = 1 });
}
