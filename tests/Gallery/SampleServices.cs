/*
 * Answers the game's HTTP requests inside the process. Connect installs this handler in the
 * service locator and then starts the social services, whose requests arrive in SendAsync. That
 * method builds a JSON answer from Init, Profile or the derived class's Answer. Enter sets a flag
 * only after connecting, so the cut and slow modes leave the connection itself working and affect
 * later requests.
 */
using System.Net;
using System.Text.Json.Nodes;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>Fake services for the sample game, with some other players.</summary>
internal abstract class SampleServices : HttpMessageHandler
{
    protected const long Me = 4711;

    private static readonly (string Name, string Face, int Level)[] _people =
    [
        ("Mia", "fox", 34), ("Captain Bartholomew the Third", "panda", 21), ("Leo", "man-dark", 18), ("عمر الشريف الطويل", "koala", 15),
        ("Zoe", "woman-red-hair", 12), ("Kim", "unicorn", 9), ("Wolfgang Amadeus Wolkenstein", "lion", 8), ("Robo", "robot", 7),
    ];

    /// <summary>
    /// Stays false if Connect throws, and is never reset.
    /// </summary>
    private bool _hasEntered;

    /// <summary>Whether requests fail after <see cref="Enter"/>.</summary>
    public bool IsCut { get; init; }

    /// <summary>Whether requests never complete after <see cref="Enter"/>.</summary>
    public bool IsSlow { get; init; }

    /// <summary>
    /// Only passed on to the social services in Connect. Unlike the other two switches, it doesn't
    /// change what SendAsync does.
    /// </summary>
    public bool IsOffline { get; init; }

    /// <summary>Connects the sample game to these services.</summary>
    public async Task Enter()
    {
        await Connect();
        _hasEntered = true;
    }

    protected virtual Task Connect()
    {
        // Has to come before Init, so that requests made during the initialization already reach
        // this handler.
        ServiceLocator.Requests = new HttpRequestManager(this);
        return ServiceLocator.Social.Init(1, "", "", "1", "device", "", 1, false, "en-US", ServiceLocator.Time, false, [], ServiceLocator.UserAccountManager, IsOffline);
    }

    /// <summary>Returns the response to the initial request.</summary>
    protected abstract JsonObject Init();

    /// <summary>Returns the response to any other request.</summary>
    protected abstract JsonObject Answer(string address, JsonNode? body);

    /// <summary>Returns the profile of the player or somebody else.</summary>
    protected virtual JsonObject Profile(long id)
    {
        // The last two digits of the id, wrapped to the table's eight entries, select a person, so
        // an id always gets the same profile. For example, 1013 gives 13 % 8 = 5, the sixth entry.
        // Ids must not be negative, because a negative remainder is no valid index.
        var (name, face, level) = id == Me ? (SampleGame.MyName, "fox", 12) : _people[id % 100 % _people.Length];
        return new()
        {
            ["PlayerId"] = id,
            ["AppId"] = 1,
            ["ScreenName"] = name,
            ["AvatarUrl"] = PlayerProfile.CannedAvatar + face,
            ["Level"] = level,
        };
    }

    /// <summary>Returns an event's prize for a range of ranks or steps.</summary>
    protected static JsonObject Prize(int first, int last, string chest, int gems) => new()
    {
        ["ThresholdType"] = 0,
        ["StartThreshold"] = first,
        ["EndThreshold"] = last,
        ["Presentation"] = "chest-" + chest,
        ["Rewards"] = new JsonObject
        {
            ["ChestType"] = chest,
            ["Grants"] = new JsonArray(new JsonObject { ["grantType"] = "ResourceGrant", ["grantSubjectId"] = "e_resource_gems", ["grantAmount"] = gems }),
        },
    };

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        if (_hasEntered && IsSlow)
        {
            // Ends only when the request is cancelled, and then with an exception.
            await Task.Delay(-1, cancellationToken);
        }

        string address = request.RequestUri!.Query;
        var body = request.Content is null ? null : JsonNode.Parse(await request.Content.ReadAsStringAsync(cancellationToken));
        // The first matching case wins. A cut therefore overrides even the initial request, and
        // Answer gets only what is left. Profiles are keyed by the id as text: PlayerIds [4711,
        // 12] gives Results with the keys "4711" and "12".
        var answer = _hasEntered && IsCut ? new() { ["Successful"] = false, ["ErrorCode"] = 1001 }
            : address.Contains("Action=Init", StringComparison.Ordinal) ? Init()
            : address.Contains("ResolveProfiles", StringComparison.Ordinal)
                ? new() { ["Results"] = new JsonObject(body!["PlayerIds"]!.AsArray().Select(id => KeyValuePair.Create(id!.ToString(), (JsonNode?)Profile((long)id)))) }
            : Answer(address, body);
        // Keeps a value that is already there, such as the false of a cut. Even then the HTTP
        // status is OK, and the failure is only visible in the body.
        answer.TryAdd("Successful", true);
        return new(HttpStatusCode.OK) { Content = new StringContent(answer.ToJsonString()) };
    }
}
