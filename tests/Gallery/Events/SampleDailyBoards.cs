/*
 * Builds the answers of services with two kinds of daily boards, for today and yesterday, and one
 * weekly board. Init lists them in the catalog along with the player's own scores, and Answer
 * serves rankings and score changes. Both take their points from GetPoints, so the player's score
 * fits the rank in Place. The id tells which board is meant: 100 and 101 are today's, 200 and 201
 * yesterday's, and 300 is the week's.
 */
using System.Text.Json.Nodes;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>Fake services with a daily and a weekly leaderboard.</summary>
internal sealed class SampleDailyBoards : SampleServices
{
    private const int Day = 86_400;

    /// <summary>The player's rank, starting at 0; -1 if they haven't played yet.</summary>
    public int Place { get; init; } = 11;

    /// <summary>Whether the first boards have ended, and new ones have started.</summary>
    public bool HasEnded { get; init; }

    public bool HasBoards { get; init; } = true;

    protected override JsonObject Init()
    {
        // Boards change at six in the morning, weekly ones on Mondays.
        long today = new DateTimeOffset(GameTime.Now.Date.AddHours(6)).ToUnixTimeSeconds();
        // DayOfWeek starts with 0 on Sunday, so adding 6 modulo 7 gives the days since Monday: 0
        // on Monday, 6 on Sunday.
        long monday = today - (((int)GameTime.Now.DayOfWeek + 6) % 7 * Day);
        string[] kinds = HasBoards ? ["DailyTotalScore", "DailyHighScore"] : [];
        var events = new JsonArray();
        for (int i = 0; i < kinds.Length; i++)
        {
            events.Add(Describe(100 + i, kinds[i], today, Day));
            events.Add(Describe(200 + i, kinds[i], today - Day, Day));
        }

        if (HasBoards)
        {
            events.Add(Describe(300, "DailyWins", monday, 7 * Day));
        }

        // A player with a negative Place has joined only yesterday's boards, with 0 points. The
        // scores are new nodes that merely read the events, because a JsonNode can have only one
        // parent, and the events go into the catalog.
        return new()
        {
            ["CurrentPlayer"] = Profile(Me),
            ["AvatarOptions"] = new JsonArray("fox"),
            ["Bots"] = new JsonArray([.. Enumerable.Range(600, 40).Select(id => Profile(id))]),
            ["EventInit"] = new JsonObject
            {
                ["MyEventState"] = new JsonObject
                {
                    ["Registered"] = true,
                    ["ParticipantId"] = Me,
                    ["PlayerId"] = Me,
                    ["ActiveEventState"] = new JsonArray(
                        [.. events.Where(timed => Place >= 0 || (long)timed!["UniqueId"]! is >= 200 and < 300).Select(timed => new JsonObject
                        {
                            ["EventId"] = (long)timed!["UniqueId"]!,
                            ["Scores"] = new JsonObject { [(string)timed["TemplateName"]!] = Place < 0 ? 0 : GetPoints((long)timed["UniqueId"]!, Place) },
                        })]),
                },
                ["Catalog"] = new JsonObject { ["ActiveEvents"] = events },
            },
        };
    }

    protected override JsonObject Answer(string address, JsonNode? body)
    {
        // Becomes 0 if the request has no body or names no event.
        long id = (long?)body?["EventId"] ?? 0;
        if (address.Contains("IncrementScore", StringComparison.Ordinal))
        {
            return new() { ["Score"] = GetPoints(id, Place) + (int)body!["Amount"]! };
        }

        if (!address.Contains("RefreshEventLeaderboard", StringComparison.Ordinal))
        {
            return [];
        }

        // There are 49 seats, numbered from 0 to 48. The player takes the one at Place, and with
        // -1 nobody is replaced.
        var seats = Enumerable.Range(0, 49).Select(place => (Id: place == Place ? Me : 100 + place, Score: GetPoints(id, place)));
        return new()
        {
            ["UpdatedLeaderboard"] = new JsonObject
            {
                ["EventId"] = id,
                ["Scores"] = new JsonArray([.. seats.Select(seat => new JsonObject { ["PlayerId"] = seat.Id, ["Score"] = seat.Score })]),
            },
        };
    }

    /// <summary>
    /// Points fall with the rank, so the seats are already in order. At place 11 the weekly board
    /// gives 38 - 33 / 4 = 30 wins in whole numbers, the best match 7300 points and the total
    /// 48,700.
    /// </summary>
    private static int GetPoints(long id, int place) => id == 300 ? 38 - (place * 3 / 4) : id % 100 == 1 ? 7850 - (place * 50) : 61_350 - (place * 1150);

    /// <summary>
    /// The type also serves as template name and score name. Init reads the template name back as
    /// the key of the player's score, so the two must stay equal.
    /// </summary>
    private static JsonObject Describe(long id, string type, long start, int seconds) => new()
    {
        ["UniqueId"] = id,
        ["StartsOn"] = start,
        ["EndsOn"] = start + seconds,
        ["ClaimableOn"] = start + seconds + 120,
        ["TemplateName"] = type,
        ["Configuration"] = new JsonObject
        {
            ["Scope"] = new JsonObject { ["Global"] = new JsonObject { ["Type"] = type } },
            ["Registration"] = new JsonObject { ["Ruleset"] = $$"""{"Actions":["{{type}}"]}""" },
            ["Scoring"] = new JsonObject { ["Ruleset"] = $$"""{"Actions":["{{type}}"]}""", ["PrimaryScoreName"] = type },
            ["Presentation"] = new JsonObject(),
            ["RewardStructure"] = new JsonObject { ["Tiers"] = new JsonArray() },
        },
    };
}
