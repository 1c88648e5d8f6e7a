/*
 * Drives a game client through identification and social entry, then sends service requests on the
 * player's behalf. Enter is the way to get an instance, since the constructor does no signing in.
 * Requests go through Ask, which keeps the raw reply so that AskForMatch and Refresh can pick
 * matches out of it. Matches are plain dictionaries whose record is a JSON string inside JSON:
 * Play unpacks it, adds a turn and sends the result, but leaves the dictionary as it was.
 */
using Google.Protobuf;
using Studio.Game;

namespace Studio.Backend.Tests;

/// <summary>A player whose game sends requests to the match service.</summary>
internal sealed class TestPlayer : IDisposable
{
    /// <summary>
    /// Shared by all players and incremented atomically, so that no two requests in a test run
    /// carry the same number, even when tests run in parallel.
    /// </summary>
    private static long _requests;
    private readonly TestGame _game;

    private TestPlayer(TestGame game) => _game = game;

    public TestGame Game => _game;

    /// <summary>
    /// Needs the profile that entering loads, so it can't be read before Enter has finished.
    /// </summary>
    public long Id => _game.Social.Profiles.Me!.PlayerId;

    public InitSocialResult Entrance { get; private set; } = null!;

    /// <summary>
    /// Identify has to come before EnterSocial, and the name is changed last because that is a
    /// request of the entered player. An empty name keeps the one the services gave.
    /// </summary>
    public static async Task<TestPlayer> Enter(string address, string name = "", HttpMessageHandler? connection = null, string? dataFolder = null)
    {
        var player = new TestPlayer(new TestGame(address, dataFolder, connection));
        await player._game.Identify();
        player.Entrance = await player._game.EnterSocial();
        if (name.Length > 0)
        {
            Assert.True((await player._game.Do(() => player._game.Social.UpdateScreenName(name, ""))).Successful);
        }

        return player;
    }

    /// <summary>Sends a request with an action such as "Match/PassTurn".</summary>
    public Task<InitSocialResult> Ask(string action, params (string Key, object? Value)[] arguments) => _game.Do(() =>
    {
        // "Match/PassTurn" becomes the command "Match" with the query MatchAction=PassTurn.
        // "PlayerReporting" uses the key ReportAction instead, and an action without a slash, such
        // as "Notifications", has no query.
        string[] names = action.Split('/');
        return _game.Social.PostCommand(new ServiceCommand<InitSocialResult>(names[0])
        {
            Query = names.Length > 1 ? new() { [names[0] == "PlayerReporting" ? "ReportAction" : names[0] + "Action"] = names[1] } : [],
            Arguments = new(arguments.Select(argument => KeyValuePair.Create(argument.Key, argument.Value))) { ["Request"] = Interlocked.Increment(ref _requests) },
            Read = (reply, json) => reply.RawResponse = json,
        });
    });

    /// <summary>Sends a request, and returns the match from the response.</summary>
    public async Task<Dictionary<string, object?>> AskForMatch(string action, params (string Key, object? Value)[] arguments) =>
        (await Ask(action, arguments)).RawResponse.SafeGetDict("NewMatch") ?? throw new InvalidOperationException(action + " gave no match");

    /// <summary>Requests the player's matches, and returns them by id.</summary>
    public async Task<Dictionary<string, Dictionary<string, object?>>> Refresh() =>
        (await Ask("Match/RefreshMatches")).RawResponse.SafeGetDict("MatchState")!.SafeGetDict("MatchData")!
            .ToDictionary(match => match.Key, match => (Dictionary<string, object?>)match.Value!);

    /// <summary>
    /// Stores a first record with the match's players and no turns. Play needs a match that already
    /// carries a record, such as one that Refresh returns after this.
    /// </summary>
    public async Task<Dictionary<string, object?>> Start(Dictionary<string, object?> match) => await AskForMatch(
        "Match/StartMatch", ("MatchId", match["UniqueId"]), ("StoreGameStateOnMatch", true), ("SerializedGameState", Serialize(MakeRecord(match))));

    /// <summary>Challenges a player and opens the match.</summary>
    public async Task<Dictionary<string, object?>> Challenge(long opponent, params (string Key, object? Value)[] arguments) =>
        await Start(await AskForMatch("Match/CreateCustomMatch", [("OpponentPlayerId", opponent), .. arguments]));

    /// <summary>Adds a turn to the match's record and sends it.</summary>
    public Task<InitSocialResult> Play(Dictionary<string, object?> match, int score, string action = "Match/PassTurn", params (string Key, object? Value)[] arguments) =>
        Send(match, AddTurn(ReadRecord(match), score, Id), action, arguments);

    /// <summary>
    /// The match passed in is not updated. To play on after a reply, take the match from a new
    /// Refresh, or the next record will lack this turn.
    /// </summary>
    public Task<InitSocialResult> Send(Dictionary<string, object?> match, MatchGameState record, string action = "Match/PassTurn", params (string Key, object? Value)[] arguments) =>
        Ask(action, [("MatchId", match["UniqueId"]), ("SerializedGameState", Serialize(record)), ("NotYourTurnIsSuccess", true), .. arguments]);

    /// <summary>
    /// Changes the given record and returns the same instance. The player's total and the new turn
    /// grow by the same score, so totals stay equal to the sum of the turns if they were before.
    /// </summary>
    public static MatchGameState AddTurn(MatchGameState record, int score, long player)
    {
        if (!record.Players.Any(p => p.PlayerId == player))
        {
            record.Players.Add(new MatchGamePlayer { PlayerId = player });
        }

        // Single relies on the step above for a missing player, and throws if the record lists a
        // player twice.
        record.Players.Single(p => p.PlayerId == player).Score += score;
        // PlayedAt is a random second, so turns are not in order of time. Earn fills one board
        // with a straight for each 1500 points and always adds a last board for the rest, taking
        // rows from the most valuable down: 1450 becomes 1000 + 4 * 100 + 50. The smallest row is
        // worth 50, so the dice match the score only for multiples of 50.
        record.Turns.Add(new MatchGameStateTurn { PlayerId = player, Score = score, PlayedAt = new() { Seconds = Random.Shared.Next() }, Boards = { Earn(score) } });
        return record;
    }

    /// <summary>Returns dice with this many points, on as many boards as needed.</summary>
    private static IEnumerable<RoundBoardState> Earn(int score) =>
    [
        .. Enumerable.Repeat<int[]>([1, 2, 3, 4, 5, 6], score / 1500).Select(dice => new RoundBoardState { Rows = { new RoundBoardRowState { Dice = { dice } } } }),
        new()
        {
            Rows =
            {
                new[] { (Dice: new[] { 1, 1, 1 }, Points: 1000), (Dice: [5, 5, 5], Points: 500), (Dice: [1], Points: 100), (Dice: [1], Points: 100), (Dice: [1], Points: 100), (Dice: [1], Points: 100), (Dice: [5], Points: 50) }
                    .Aggregate((Left: score % 1500, Rows: Enumerable.Empty<int[]>()), (earned, row) => earned.Left >= row.Points ? (earned.Left - row.Points, earned.Rows.Append(row.Dice)) : earned)
                    .Rows.Select(dice => new RoundBoardRowState { Dice = { dice } }),
            },
        },
    ];

    /// <summary>
    /// Undoes Serialize: Json.Read removes the outer string encoding, and the protobuf parser reads
    /// the text inside. Unknown members throw here.
    /// </summary>
    public static MatchGameState ReadRecord(Dictionary<string, object?> match) =>
        JsonParser.Default.Parse<MatchGameState>((string)Json.Read(match.SafeGetString("SerializedGameState"))!);

    /// <summary>
    /// Encodes twice on purpose: the formatted record is JSON, and Json.Write wraps it in a JSON
    /// string.
    /// </summary>
    public static string Serialize(MatchGameState record) => Json.Write(JsonFormatter.Default.Format(record));

    private static MatchGameState MakeRecord(Dictionary<string, object?> match)
    {
        var record = new MatchGameState { MatchId = match.SafeGetString("UniqueId"), Mode = "classic" };
        record.Players.Add(match.SafeGetPidList("Players")!.Select(id => new MatchGamePlayer { PlayerId = id }));
        return record;
    }

    public void Dispose() => _game.Dispose();
}
