namespace Studio.Game;

// What a complete album pays.
public sealed partial class AlbumEventManager
{
    /// <summary>1 while the player's album is complete: packs hold nothing new then.</summary>
    public const string CompleteCounter = "album_complete";

    /// <summary>The gems in place of an album's die, for players who have the dice of all albums.</summary>
    private const int GemsForDie = 50;

    /// <summary>The die that the player wins by an album: its own, or else one of another album that the player lacks; 0 when there is none.</summary>
    public static int FindPrizeDie(AlbumEventComponent album, Player player) => AlbumTerms.Authored.Prepend(album).Select(GetDie)
        .FirstOrDefault(die => die > 0 && player.CosmeticsState?.TileStates.ContainsKey(die) != true);

    /// <summary>All that an album pays, with one die or another, or with gems in place of it.</summary>
    /// <param name="album">The album.</param>
    /// <param name="die">As <see cref="FindPrizeDie"/> has found it before the album was paid.</param>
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
