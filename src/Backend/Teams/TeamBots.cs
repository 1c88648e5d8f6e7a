using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Runs the teams of bots, which always exist so that every player can find a team. The bots sometimes ask for help, and give it. Their actions are
/// calculated from the clock; those that were due while the services were stopped are made up for immediately.
/// </summary>
internal sealed class TeamBots(TeamSettings settings, Teams teams, Bots bots)
{
    private const string RequestType = "CoinRequest";
    private const int SecondsPerDay = 86_400;

    /// <summary>Help requests are created for the last week, so that a team looks active from the start.</summary>
    private const int SecondsPerWeek = 604_800;

    /// <summary>After how many seconds bots help a player: some soon, so that the player sees it, and some later, for the next visit.</summary>
    private static readonly int[] _delaysForPlayers = [45, 900, 7200, 14_400, 28_800];

    /// <summary>How many seconds bots wait before they help each other, so that players can do so first.</summary>
    private const int DelayForBots = 14_400;

    /// <summary>Creates each team whose bots aren't in any team yet.</summary>
    public void Found(SqliteConnection connection, long now)
    {
        foreach (var seed in settings.Seeds.Where(seed => !Array.Exists(seed.Bots, bot => !bots.All.ContainsKey(bot) || teams.FindMember(connection, bot) is not null)))
        {
            var team = new TeamRecord(teams.Add(connection), seed.Name, seed.Emblem, "en-US", 0, TeamRecord.OpenPolicy);
            teams.Save(connection, team);
            foreach (long bot in seed.Bots)
            {
                teams.Join(connection, team, bot, bot == seed.Bots[0] ? TeamRole.Leader : TeamRole.Member, now - (2 * SecondsPerWeek));
            }
        }
    }

    /// <summary>Lets the bots do everything that is due. Returns the teams in which something has changed.</summary>
    public List<long> Act(SqliteConnection connection, long now)
    {
        if (!settings.Requests.TryGetValue(RequestType, out var rules))
        {
            return [];
        }

        var changed = new List<long>();
        foreach (var team in teams.FindBots(connection))
        {
            int asked = team.Sum(bot => Ask(connection, bot, rules, now));
            int helped = teams.FindOpenRequests(connection, team.Key, 0).Sum(request => Help(connection, request, team, rules, now));
            if (asked + helped > 0)
            {
                changed.Add(team.Key);
            }
        }

        return changed;
    }

    /// <summary>Lets a bot ask for help every two to four days, at times that differ between bots.</summary>
    private int Ask(SqliteConnection connection, TeamMember bot, HelpRules rules, long now)
    {
        long period = (2 * SecondsPerDay) + Roll(2 * SecondsPerDay, 0, bot.PlayerId, 0);
        int asked = 0;
        for (long time = now - ((now + Roll(period, 0, bot.PlayerId, 1)) % period); time > Math.Max(bot.JoinedOn, now - SecondsPerWeek); time -= period)
        {
            string id = FormattableString.Invariant($"bot-{bot.PlayerId}-{time}");
            if (teams.FindRequest(connection, id) is not null)
            {
                break;
            }

            teams.AddRequest(connection, new(id, bot.PlayerId, bot.TeamId, RequestType, time, time + rules.OpenSeconds, ""));
            asked++;
        }

        return asked;
    }

    private int Help(SqliteConnection connection, HelpRequest request, IEnumerable<TeamMember> team, HelpRules rules, long now)
    {
        bool isOfBot = bots.All.ContainsKey(request.PlayerId);
        int helped = 0;
        var helpers = team.Where(bot => bot.PlayerId != request.PlayerId).OrderBy(bot => Chance.Of(request.PostedOn, bot.PlayerId, 0)).Take(rules.MaxHelpers);
        foreach (var (place, bot) in helpers.Index())
        {
            long delay = isOfBot ? (place + 1L) * DelayForBots : _delaysForPlayers[Math.Min(place, _delaysForPlayers.Length - 1)];
            long time = request.PostedOn + delay + Roll(delay, request.PostedOn, bot.PlayerId, 1);
            if (time <= now && time < request.ExpiresOn && request.Helps.Count < rules.MaxHelpers && !request.Helps.Exists(help => help.PlayerId == bot.PlayerId))
            {
                // Rewards for bots count as claimed, because nobody collects them.
                var help = new Help(bot.PlayerId, time, "", IsClaimed: isOfBot);
                teams.AddHelp(connection, request.RequestId, help);
                request.Helps.Add(help);
                helped++;
            }
        }

        return helped;
    }

    private static long Roll(long limit, long occasion, long bot, int question) => (long)(limit * Chance.Of(occasion, bot, question));
}
