namespace Studio.Backend;

/// <summary>The pictures that players store of themselves.</summary>
internal sealed partial class PlayerActions
{
    private readonly KeptAttempts _reports = new("picture", 1, TimeSpan.FromDays(30), time);

    /// <summary>Whoever runs the services hears of all reports, also of those that don't count, but nobody can fill the log.</summary>
    private readonly SenderAttempts _told = new(20, TimeSpan.FromHours(1), time);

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

    /// <summary>Accounts cost nothing, so only those count that have played on two days, and one of a home.</summary>
    private SocialDeed ReportPicture(SocialCall call)
    {
        long reported = call.Body.Number("PlayerId");
        return SocialDeed.Change(connection =>
        {
            if (profiles.Find(connection, reported) is not { PictureOn: > 0 and var picture })
            {
                return;
            }

            if (_told.Take(call.Body.Sender))
            {
                call.Afterwards(() => log.LogWarning("Player {Player} has reported the picture of player {Reported}", call.PlayerId, reported));
            }

            if (newcomers.CountDays(connection, call.PlayerId) > 1 && _reports.Take(connection, call.Body.Sender, FormattableString.Invariant($"{reported}/{picture}")))
            {
                profiles.ReportPicture(connection, reported, call.PlayerId);
            }
        });
    }
}
