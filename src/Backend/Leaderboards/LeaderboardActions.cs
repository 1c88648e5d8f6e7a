using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Records and returns scores. A leaderboard is created with its first score, if games have a leaderboard of that name.</summary>
internal sealed partial class LeaderboardActions(Leaderboards boards, Accounts accounts, DeveloperRights rights, SocialSettings settings) : ISocialActions
{
    private const int MaxBoardLength = 500;
    private const int MaxScores = 50;
    private const int MaxQueries = 20;
    private const int MaxPlaces = 500;

    /// <summary>Players don't scroll further down, and the query takes longer for each position.</summary>
    private const int LastPlace = 10_000;

    public SocialDeed? Read(SocialCall call) => call.Action switch
    {
        "RecordLeaderboard" => Record(call),
        "Query" => Query(call),
        _ => null,
    };

    private SocialDeed Record(SocialCall call)
    {
        var scores = call.Body.Parts("Scores").Take(MaxScores).Select(score => (Board: NameBoard(score), Score: score.Number("LeaderboardScore"))).ToList();
        if (scores.Exists(score => score.Score < 0 || !KnownBoard().IsMatch(score.Board)))
        {
            throw new RefusedException(ErrorCodes.UnreadableRequest);
        }

        return SocialDeed.Change(connection => scores.ForEach(score => boards.Record(
            connection, score.Board, call.PlayerId, score.Board == LeaderboardBots.Board ? Math.Min(score.Score, FindHighestLevel(connection, call)) : score.Score)));
    }

    /// <summary>
    /// Returns the highest level that the player can have reached since the account was created. Level n needs n - 1 more wins than the one before,
    /// or half as many matches if everything else that earns experience is included. Players who have played offline before reach their true level
    /// later.
    /// </summary>
    private long FindHighestLevel(SqliteConnection connection, SocialCall call) => rights.AreGranted ? settings.HighestLevel : Math.Min(
        settings.HighestLevel,
        (long)(1 + Math.Sqrt(1 + (16.0 * PlayLimits.FindMost(call.Now - (accounts.FindCreation(connection, call.PlayerId) ?? call.Now))))) / 2);

    private SocialDeed Query(SocialCall call)
    {
        var asked = call.Body.Parts("Queries").FirstOrDefault() ?? throw new RefusedException(ErrorCodes.UnreadableRequest);
        var queries = asked.Members().Take(MaxQueries)
            .SelectMany(member => asked.Parts(member.Key).Take(1).Select(query => (Id: member.Key, Query: query, Board: NameBoard(query)))).ToList();
        return SocialDeed.Search(connection => new()
        {
            ["Queries"] = new JsonObject(queries.Select(item =>
            {
                int count = Math.Clamp(item.Query.Int("QueryRangeSize"), 0, MaxPlaces);
                int start = Math.Max(item.Query.Int("QueryRangeMin"), 0);
                var places = item.Query.Text("QueryType") == "QueryNeighborhood" ? boards.FindAround(connection, item.Board, call.PlayerId, count)
                    : start <= LastPlace ? boards.FindTop(connection, item.Board, start, count)
                    : [];
                return KeyValuePair.Create(item.Id, (JsonNode?)new JsonObject
                {
                    ["PlayerIds"] = new JsonArray([.. places.Select(place => JsonValue.Create(place.PlayerId))]),
                    ["Scores"] = new JsonArray([.. places.Select(place => JsonValue.Create(place.Score))]),
                });
            })),
        });
    }

    /// <summary>Levels and stages have separate leaderboards.</summary>
    [GeneratedRegex(
        @"^(progression_score|word_submitted|highest_level|recent_level_global|(level_attempt|recent_level|level_complete_speed)\nLEVEL_NAME=[\d,]{1,10}|recent_stage\nSTAGE_NAME=[\d,]{1,10})\z",
        RegexOptions.CultureInvariant)]
    private static partial Regex KnownBoard();

    /// <summary>Combines the leaderboard's name and its parameters into one key, unless the game sends the complete key.</summary>
    private static string NameBoard(ServiceCall board)
    {
        string name = board.Text("GeneratedLeaderboardName") is { Length: > 0 } generated ? generated : string.Join('\n', board.Parts("LeaderboardParams")
            .SelectMany(parameters => parameters.Members().Select(member => $"{member.Key}={member.Value}")).Order(StringComparer.Ordinal)
            .Prepend(board.Text("LeaderboardName")));
        return name.Length is > 0 and <= MaxBoardLength ? name : throw new RefusedException(ErrorCodes.UnreadableRequest);
    }
}
