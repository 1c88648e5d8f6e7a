namespace Studio.Backend;

/// <summary>The pictures that players store of themselves.</summary>
internal sealed partial class PlayerActions
{
    /// <summary>The game has stored a picture. The service's own clock says when, so that the others fetch it anew.</summary>
    private SocialDeed UpdatePicture(SocialCall call) => SocialDeed.Change(connection =>
    {
        if (!blobs.Exists(connection, new(call.PlayerId, Picture.BlobName, Picture.BlobId)))
        {
            throw new RefusedException(ErrorCodes.UnreadableRequest);
        }

        profiles.ShowPicture(connection, call.PlayerId, call.Now);
        return TellPlayer(connection, call);
    });

    private SocialDeed ReportPicture(SocialCall call) =>
        SocialDeed.Change(connection => profiles.ReportPicture(connection, call.Body.Number("PlayerId"), call.PlayerId));
}
