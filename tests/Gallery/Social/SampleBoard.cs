/*
 * Stands in for the social server, so that leaderboards and friends work without a network. Enter
 * makes this handler the target of the game's requests and then starts the social services, whose
 * calls arrive in SendAsync. That method picks an answer by the action in the address and builds
 * it from the properties set by the scene. HasEntered separates the start, which has to succeed,
 * from later requests, which IsCut and IsSlow may spoil.
 */
using System.Net;
using System.Text.Json.Nodes;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>Services that know who has come how far.</summary>
internal sealed class SampleBoard : HttpMessageHandler
{
    /// <summary>
    /// Gets its own name and face in Profile. The others have ids from 100 upwards.
    /// </summary>
    private const long Me = 4711;

    /// <summary>
    /// Chosen by id modulo the eight entries, so an id has the same name and face in each answer:
    /// 100 % 8 = 4 is Zoe.
    /// </summary>
    private static readonly (string Name, string Face)[] People =
    [
        ("Mia", "fox"), ("Captain Bartholomew the Third", "panda"), ("Leo", "man-dark"), ("عمر الشريف الطويل", "koala"), ("Zoe", "woman-red-hair"), ("Kim", "unicorn"),
        ("Wolfgang Amadeus Wolkenstein", "lion"), ("Robo", "robot"),
    ];

    /// <summary>Others on the board.</summary>
    public int Players { get; init; } = 99;

    /// <summary>Above the player.</summary>
    public int Better { get; init; } = 12;

    /// <summary>
    /// Their ids begin at 100 like those on the board, so friends are also the board's best
    /// players.
    /// </summary>
    public int Friends { get; init; }

    /// <summary>The player has been where friends meet.</summary>
    public bool IsConnected { get; init; }

    /// <summary>Nobody answers any more once the game stands.</summary>
    public bool IsCut { get; init; }

    /// <summary>Answers take for ever once the game stands.</summary>
    public bool IsSlow { get; init; }

    /// <summary>
    /// Handed to the social manager at its start, unlike IsCut and IsSlow, which only change later
    /// answers.
    /// </summary>
    public bool IsOffline { get; init; }

    /// <summary>
    /// Set once Init has finished. Without it a slow or cut board would already block or fail the
    /// requests of Enter itself.
    /// </summary>
    private bool HasEntered { get; set; }

    /// <summary>Connects the sample game to them.</summary>
    public async Task Enter()
    {
        // Comes first, so that the requests made during Init below already reach this handler.
        ServiceLocator.Requests = new HttpRequestManager(this);
        ServiceLocator.Social = new SocialManager();
        ServiceLocator.UserAccountManager = new UserAccountManager();
        await ServiceLocator.Social.Init(1, "", "", "1", "device", "", 1, false, "en-US", ServiceLocator.Time, false, [], ServiceLocator.UserAccountManager, IsOffline);
        HasEntered = true;
    }

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        if (HasEntered && IsSlow)
        {
            // A delay of -1 never ends by itself; only cancelling the request ends it, with an
            // exception.
            await Task.Delay(-1, cancellationToken);
        }

        string address = request.RequestUri!.Query;
        var body = request.Content is null ? null : JsonNode.Parse(await request.Content.ReadAsStringAsync(cancellationToken));
        // The cut is tested first and so overrides every action. An unknown action gets an empty
        // object, which counts as success after the next statement.
        var answer = HasEntered && IsCut ? new JsonObject { ["Successful"] = false, ["ErrorCode"] = 1001 }
            : address.Contains("Action=Init", StringComparison.Ordinal) ? Init()
            : address.Contains("Action=Query", StringComparison.Ordinal) ? Board(body!)
            : address.Contains("ResolveProfiles", StringComparison.Ordinal)
                ? new JsonObject { ["Results"] = new JsonObject(body!["PlayerIds"]!.AsArray().Select(id => KeyValuePair.Create(id!.ToString(), (JsonNode?)Profile((long)id!)))) }
            : [];
        // TryAdd leaves an existing value alone, so the false of a cut connection survives. The
        // HTTP status is 200 even then; the failure is only in the body.
        answer.TryAdd("Successful", true);
        return new(HttpStatusCode.OK) { Content = new StringContent(answer.ToJsonString()) };
    }

    /// <summary>
    /// Levels fall as ids rise: 100 has level 120, 112 has 108, and the player with 4711 has 109.
    /// </summary>
    private static JsonObject Profile(long id) => new()
    {
        ["PlayerId"] = id,
        ["AppId"] = 1,
        ["ScreenName"] = id == Me ? "Player" : People[id % People.Length].Name,
        ["AvatarUrl"] = PlayerProfile.CannedAvatar + (id == Me ? "fox" : People[id % People.Length].Face),
        ["Level"] = 120 - (int)(id % 100),
    };

    private JsonObject Init()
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
        // Builds Players + 1 places, already sorted by score. With the default of 12 better
        // players, i = 12 is the player with 1240 - 144 = 1096, and id 112 is left out. Min puts
        // the player last if Better exceeds Players. From i = 36 on the square is larger than
        // 1240, so the score stays at 1.
        var places = Enumerable.Range(0, Players + 1).Select(i => (Id: i == Math.Min(Better, Players) ? Me : 100 + i, Score: Math.Max(1, 1240 - i * i))).ToList();
        // Answers only the first query, under the key that the game chose for it; a request
        // without queries would throw.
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
