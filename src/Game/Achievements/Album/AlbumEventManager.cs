namespace Studio.Game;

/// <summary>The card albums. No album event runs yet, so packs hold nothing.</summary>
public sealed class AlbumEventManager
{
    /// <summary>An album event runs and the player has seen its introduction.</summary>
    public bool ShouldShowAlbumFeature() => false;

    /// <summary>Opens a pack for the album event that runs.</summary>
    public void ProcessAlbumPackGrant(Player player, Grant grant, DateTime currentTime, GrantResult grantResult, GrantContext grantContext)
    {
    }
}
