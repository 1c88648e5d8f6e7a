namespace Studio.Backend;

/// <summary>The players' own pictures.</summary>
internal sealed partial class PlayerActions
{
    private readonly KeptAttempts _reports = new("picture", 1, TimeSpan.FromDays(30), time);

    /// <summary>
    /// Limits the log entries for reported pictures, so that nobody can fill the log. The host is also told about reports that don't count.
    /// </summary>
    private readonly SenderAttempts _told = new(20, TimeSpan.FromHours(1), time);

    /// <summary>
    /// Shows a picture that the game has stored. The time is taken from the services' clock, so that other games load the new picture.
    /// </summary>
    private SocialDeed UpdatePicture(SocialCall call) => SocialDeed.Change(connection =>
    {
        if (!blobs.Exists(connection, new(call.PlayerId, Picture.BlobName, Picture.BlobId)))
        {
            throw new RefusedException(ErrorCodes.UnreadableRequest);
        }

        profiles.ShowPicture(connection, call.PlayerId, call.Now);
        return TellPlayer(connection, call);
    });

    /// <summary>
    /// Reports a picture. Because accounts are free, a report only counts if the player has played on two days, and only one per home.
    /// </summary>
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
