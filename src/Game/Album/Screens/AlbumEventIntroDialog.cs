namespace Studio.Game;

/// <summary>Introduces a new album. Its first pack is free.</summary>
public sealed class AlbumEventIntroDialog : BaseDialog<AlbumEventIntroDialogParams>
{
    private bool _hasBegun;

    /// <summary>Completes when the player has started the album and seen the first pack.</summary>
    public static async Task Display(AlbumEventComponent album)
    {
        var intro = new AlbumEventIntroDialogParams { AlbumEventComponent = album };
        await intro.Open();
        await CardPackDialog.Display(intro.Present);
    }

    /// <summary>The dialog can only be closed with its button.</summary>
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
        // In one batch, so that a crash neither loses the free pack nor grants it twice.
        var results = await PlayerCommand.EnqueueTogether(
            AlbumEventIntroPopupSeenCommand.Create(album.EventEtid),
            RewardGrantsCommand.Create([new Grant { GrantType = GrantType.AlbumCardPackGrant, GrantSubjectId = KnownETs.AlbumPackBlueIntro, GrantAmount = 1 }], GrantContextType.AlbumEventIntro));
        Parameters.Present = results[1].Given;
        Close();
    }
}
