namespace Studio.Backend;

/// <summary>The pictures that players store of themselves.</summary>
internal sealed partial class PlayerActions
{
    private const int SecondsPerDay = 86_400;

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

    /// <summary>Accounts cost nothing, so only those count that are a day old and have played.</summary>
    private SocialDeed ReportPicture(SocialCall call) => SocialDeed.Change(connection =>
    {
        if (accounts.FindCreation(connection, call.PlayerId) <= call.Now - SecondsPerDay && matches.HasPlayed(connection, call.PlayerId))
        {
            profiles.ReportPicture(connection, call.Body.Number("PlayerId"), call.PlayerId);
        }
    });
}
