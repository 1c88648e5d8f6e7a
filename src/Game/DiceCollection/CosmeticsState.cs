namespace Studio.Game;

/// <summary>The dice tiles that the player owns.</summary>
public sealed partial class CosmeticsState
{
    /// <summary>Adds a tile at level 1. Returns false if the player already has it, in which case it keeps its level.</summary>
    public bool UnlockTile(int tileEtid) => TileStates.TryAdd(tileEtid, new TileStyleState { Level = 1 });
}
