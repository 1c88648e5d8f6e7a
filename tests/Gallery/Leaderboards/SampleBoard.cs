/*
 * Answers the requests of the leaderboard scenes with computed profiles and scores. Init gives the
 * player and their friends, and Answer replies to queries with the table from Board. Friends and
 * other players both get IDs from 100 on, so a friend is usually on the board too.
 */
using System.Text.Json.Nodes;

namespace Studio.Gallery;

/// <summary>Fake services with a leaderboard.</summary>
internal sealed class SampleBoard : SampleServices
{
    /// <summary>Number of other players on the leaderboard.</summary>
    public int Players { get; init; } = 99;

    /// <summary>Number of players ranked above the player.</summary>
    public int Better { get; init; } = 12;

    public int Friends { get; init; }

    /// <summary>Whether the player has connected an account that finds their friends.</summary>
    public bool IsConnected { get; init; }

    protected override JsonObject Profile(long id)
    {
        var profile = base.Profile(id);
        // Levels fall as IDs rise: ID 100 gets 120 and ID 113 gets 107.
        profile["Level"] = 120 - (int)(id % 100);
        return profile;
    }

    protected override JsonObject Answer(string address, JsonNode? body) => address.Contains("Action=Query", StringComparison.Ordinal) ? Board(body!) : [];

    protected override JsonObject Init()
    {
        var me = Profile(Me);
        if (IsConnected)
        {
            me["SocialNetworkSettings"] = new JsonObject { ["FacebookSettings"] = new JsonObject { ["FacebookId"] = 1 } };
        }

        return new()
        {
            ["CurrentPlayer"] = me,
            ["AvatarOptions"] = new JsonArray("fox"),
            ["Friends"] = new JsonArray([.. Enumerable.Range(100, Friends).Select(id => Profile(id))]),
        };
    }

    private JsonObject Board(JsonNode body)
    {
        // Row i scores 1240 - i², but at least 1: row 12 gets 1096, row 35 gets 15, and later rows
        // get 1. The player replaces the ID of their row, and Math.Min puts them last if Better
        // exceeds Players.
        var places = Enumerable.Range(0, Players + 1).Select(i => (Id: i == Math.Min(Better, Players) ? Me : 100 + i, Score: Math.Max(1, 1240 - i * i))).ToList();
        // The reply must use the key of the request's query, so it is read from the body. Just the
        // first query is answered.
        string id = body["Queries"]!.AsObject().First().Key;
        return new()
        {
            ["Queries"] = new JsonObject
            {
                [id] = new JsonObject
                {
                    ["PlayerIds"] = new JsonArray([.. places.Select(place => JsonValue.Create(place.Id))]),
                    ["Scores"] = new JsonArray([.. places.Select(place => JsonValue.Create(place.Score))]),
                },
            },
        };
    }
}
