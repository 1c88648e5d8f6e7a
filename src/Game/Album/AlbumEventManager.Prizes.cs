namespace Studio.Game;

// The rewards for a complete album.
public sealed partial class AlbumEventManager
{
    /// <summary>1 while the player's album is complete, so that packs contain nothing new.</summary>
    public const string CompleteCounter = "album_complete";

    /// <summary>The gems that replace an album's dice for players who already have the dice of all albums.</summary>
    private const int GemsForDie = 50;

    /// <summary>
    /// Returns the dice that the player wins with an album: its own or, if the player has them, those of another album. 0 if there are none left.
    /// </summary>
    public static int FindPrizeDie(AlbumEventComponent album, Player player) => AlbumTerms.Authored.Prepend(album).Select(GetDie)
        .FirstOrDefault(die => die > 0 && player.CosmeticsState?.TileStates.ContainsKey(die) != true);

    /// <summary>Returns all rewards of an album, with the given dice, or gems if that is 0.</summary>
    /// <param name="album">The album.</param>
    /// <param name="die">The result of <see cref="FindPrizeDie"/> from before the album was paid.</param>
    public static List<Grant> GetCompletionRewards(AlbumEventComponent album, int die) =>
    [
        .. album.AlbumCompletionRewards.Select(reward => reward.GrantType != GrantType.TileStyleGrant || reward.GrantSubjectId == die ? reward
            : AlbumTerms.Authored.SelectMany(other => other.AlbumCompletionRewards).FirstOrDefault(other => other.GrantType == GrantType.TileStyleGrant && other.GrantSubjectId == die)
                ?? GetGemsForDie(album)),
    ];

    private static int GetDie(AlbumEventComponent album) =>
        album.AlbumCompletionRewards.FirstOrDefault(reward => reward.GrantType == GrantType.TileStyleGrant)?.GrantSubjectId ?? 0;

    private static Grant GetGemsForDie(AlbumEventComponent album)
    {
        var gems = Grant.OfResource(KnownETs.Gems, GemsForDie);
        gems.OverrideIcon = album.AlbumCompletionRewards.FirstOrDefault(reward => reward.GrantSubjectId == KnownETs.Gems)?.OverrideIcon;
        return gems;
    }
}
