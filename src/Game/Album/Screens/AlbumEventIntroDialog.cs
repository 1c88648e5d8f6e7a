namespace Studio.Game;

/// <summary>Introduces a new album, whose first pack is a present.</summary>
public sealed class AlbumEventIntroDialog : BaseDialog<AlbumEventIntroDialogParams>
{
    private bool _hasBegun;

    /// <summary>Ends when the player has begun the album and seen its first pack.</summary>
    public static async Task Display(AlbumEventComponent album)
    {
        var intro = new AlbumEventIntroDialogParams { AlbumEventComponent = album };
        await intro.Open();
        await CardPackDialog.Display(intro.Present);
    }

    /// <summary>Only its button leads on.</summary>
    public override void OnEscapePressed() { }

    private async Task OnGoButtonClick()
    {
        if (_hasBegun)
        {
            return;
        }

        _hasBegun = true;
        var album = Parameters.AlbumEventComponent;
        CardPackDialog.EnableGoToAlbumButton = true;
        Stats.Count(StatsAction.album_unlocked, (StatsProp.type, album.Name));
        // Together, so that a game killed now neither loses the present nor gives it again.
        var results = await PlayerCommand.EnqueueTogether(
            AlbumEventIntroPopupSeenCommand.Create(album.EventEtid),
            RewardGrantsCommand.Create([new Grant { GrantType = GrantType.AlbumCardPackGrant, GrantSubjectId = KnownETs.AlbumPackBlueIntro, GrantAmount = 1 }], GrantContextType.AlbumEventIntro));
        Parameters.Present = results[1].Given;
        Close();
    }
}
