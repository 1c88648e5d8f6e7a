namespace Studio.Backend;

/// <summary>Lets the bots of teams act, and notifies members of automatic changes in their teams.</summary>
internal sealed class TeamClock(
    Database database, Teams teams, TeamBots bots, TeamNews news, ChatRooms rooms, Pushes pushes, ServiceTime time, ILogger<TeamClock> log) : BackgroundService
{
    private static readonly TimeSpan _pause = TimeSpan.FromSeconds(10);
    private TimeSpan _actedOn;

    protected override async Task ExecuteAsync(CancellationToken stoppingToken)
    {
        using var seconds = new PeriodicTimer(TimeSpan.FromSeconds(1));
        bool isFirst = true;
        while (await seconds.WaitForNextTickAsync(stoppingToken))
        {
            try
            {
                await Act(isFirst);
                isFirst = false;
                await TellOfDeparted();
                await TellOfLeaders();
            }
            catch (Exception e)
            {
                log.LogError(e, "Could not process the due changes of teams, will try again");
            }
        }
    }

    /// <summary>While no player is online, the bots do nothing. They make up for it later.</summary>
    private async Task Act(bool isFirst)
    {
        long now = time.GetUtcNow().ToUnixTimeSeconds();
        if (isFirst)
        {
            await database.Change(connection => bots.Found(connection, now));
        }

        if (isFirst || ((time.Steady - _actedOn).Duration() >= _pause && pushes.OnlineCount > 0))
        {
            _actedOn = time.Steady;
            Tell(await database.Change(connection => bots.Act(connection, now)));
        }
    }

    /// <summary>Notifies teams of members who have left because they deleted their account or never played.</summary>
    private async Task TellOfDeparted()
    {
        if (teams.TakeLeft() is { Count: > 0 } left)
        {
            // Waits until the change is committed. Transactions run one after another, so an empty one is enough.
            await database.Change(_ => { });
            left.ForEach(member => rooms.Leave(member.PlayerId, TeamRecord.RoomOf(member.TeamId), "KickedFromRoom"));
            Tell(left.ConvertAll(member => member.TeamId));
        }
    }

    /// <summary>Notifies teams of a new leader, because the old one has deleted the account or stopped playing.</summary>
    private async Task TellOfLeaders()
    {
        foreach (var (teamId, playerId) in teams.TakeSuccessors())
        {
            var tell = await database.Change<Action>(connection =>
            {
                if (teams.Find(connection, teamId) is not { } team)
                {
                    return () => { };
                }

                return news.Write(connection, teamId, TeamNews.Leads, playerId) + (() => news.Notify(team, TeamNews.Leads, playerId));
            });
            tell();
            Tell([teamId]);
        }
    }

    private void Tell(List<long> changed)
    {
        using var connection = database.Open();
        foreach (long teamId in changed)
        {
            pushes.SendUpdate("Team", FormattableString.Invariant($"{teamId}"), teams.FindMembers(connection, teamId).Select(member => member.PlayerId));
        }
    }
}
