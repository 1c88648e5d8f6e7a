namespace Studio.Backend;

/// <summary>The pictures that players store of themselves.</summary>
internal sealed partial class PlayerActions
{
    private const int SecondsPerDay = 86_400;
    private readonly SenderAttempts _reports = new(1, TimeSpan.FromDays(30), time);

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

    /// <summary>Accounts cost nothing, so only those count that are a day old and have played, and one of a home.</summary>
    private SocialDeed ReportPicture(SocialCall call)
    {
        long reported = call.Body.Number("PlayerId");
        return SocialDeed.Change(connection =>
        {
            if (accounts.FindCreation(connection, call.PlayerId) <= call.Now - SecondsPerDay && matches.HasPlayed(connection, call.PlayerId)
                && profiles.Find(connection, reported) is { PictureOn: > 0 and var picture } && _reports.Take(call.Body.Sender, FormattableString.Invariant($"{reported}/{picture}")))
            {
                profiles.ReportPicture(connection, reported, call.PlayerId);
                call.Afterwards(() => log.LogWarning("Player {Player} has reported the picture of player {Reported}", call.PlayerId, reported));
            }
        });
    }
}
