using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using System.Net;
using System.Net.Sockets;
using Studio.Backend;
using Studio.Game;
using Studio.Game.Tests;

namespace Studio.Benchmarks;

/// <summary>
/// "matches [KILLS] [SEED]": two players tap their way through one match after another while the services are repeatedly killed: before a request
/// arrives, while it is handled, or before the response is received. Sometimes a player's game is killed instead. Each turn must be stored exactly
/// once, also in the player record, both players must see the same score, and every match must finish.
/// </summary>
public sealed class MatchTrial : IDisposable
{
    public const string ServeWord = "--serve";

    /// <summary>In real seconds. A turn takes about one, and restarting the services about three.</summary>
    private const double Patience = 60;

    /// <summary>Game seconds per real second. At a higher speed, requests would time out while the services are merely busy.</summary>
    private const double Haste = 10;

    private readonly string _folder = Directory.CreateTempSubdirectory("zomper-matches-").FullName;
    private readonly int _port = FindPort();
    private readonly Random _random;
    private readonly Dictionary<StartedGame, List<int>> _banked = [];
    private readonly Dictionary<StartedGame, int> _turnsBefore = [];

    /// <summary>Games that have been killed, with the folder that holds their files as of that moment.</summary>
    private readonly ConcurrentDictionary<StartedGame, string> _dead = [];
    private readonly StartedGame _ana;
    private readonly StartedGame _ben;
    private readonly int _wanted;
    private Process _services;
    private Task _starting = Task.CompletedTask;
    private bool _isArmed;
    private int _kills;
    private int _requests;

    private MatchTrial(int kills, int seed)
    {
        _wanted = kills;
        _random = new(seed);
        _services = Serve();
        (_ana, _ben) = (Enter(), Enter());
    }

    private string Address => $"http://127.0.0.1:{_port}";

    /// <summary>Runs the trial, or the services that it kills. Returns false if the arguments ask for neither.</summary>
    public static async Task<bool> Run(string[] args)
    {
        if (args is [ServeWord, string folder, string address])
        {
            await using var app = BackendApp.Create("--urls=" + address, "--DataFolder=" + folder, "--Logging:LogLevel:Default=Error");
            await app.StartAsync();
            Console.WriteLine("Ready");
            // Keep running until the trial closes the input.
            Console.In.ReadToEnd();
            return true;
        }

        if (args is not ["matches", .. var numbers])
        {
            return false;
        }

        using var trial = new MatchTrial(Read(0, 200), Read(1, 1));
        System.Environment.ExitCode = trial.PlayAll() ? 0 : 1;
        return true;

        int Read(int place, int otherwise) => numbers.Length > place ? int.Parse(numbers[place], CultureInfo.InvariantCulture) : otherwise;
    }

    public void Dispose()
    {
        _starting.Wait();
        _services.Kill();
        _ben.Dispose();
        _ana.Dispose();
        _services.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>Returns a port outside of the range for temporary ports, so that it is free again after each kill.</summary>
    private static int FindPort()
    {
        while (true)
        {
            int port = Random.Shared.Next(20_000, 30_000);
            try
            {
                using var listener = new TcpListener(IPAddress.Loopback, port);
                listener.Start();
                return port;
            }
            catch (SocketException)
            {
                // The port is in use.
            }
        }
    }

    private static T At<T>(StartedGame game, Func<T> look)
    {
        game.Game.MakeCurrent();
        return look();
    }

    private static Match? Find(string id) => ServiceLocator.Matches.AllMatches.GetValueOrDefault(id);

    private Process Serve()
    {
        var start = ThisProgram.With(ServeWord, _folder, Address);
        start.RedirectStandardInput = true;
        var process = Process.Start(start)!;
        process.StandardOutput.ReadLine();
        return process;
    }

    private StartedGame Enter()
    {
        var game = new StartedGame(address: Address);
        game.Game.Random = new(_random.Next());
        _banked[game] = [];
        return At(game, () =>
        {
            game.StartFirstMatch();
            game.Leave();
            game.Game.Do(HomeTabContent.EndNewGameTutorial);
            game.Answering = (request, send) => KillNowAndThen(game, request, send);
            return game;
        });
    }

    private bool PlayAll()
    {
        int matches = 0, turns = 0;
        string id = "";
        while (_kills < _wanted)
        {
            id = OpenMatch(id);
            foreach (var (game, banked) in _banked)
            {
                banked.Clear();
                _turnsBefore[game] = At(game, () => GameState.Player.TurnsCompleted);
            }

            if ((Play(id) ?? Compare(id)) is { } fault)
            {
                Console.WriteLine($"WRONG after {_kills} kills in match {matches + 1}: {fault}");
                foreach (var game in _banked.Keys)
                {
                    At(game, () => TakePicture(game));
                }

                return false;
            }

            matches++;
            turns += _banked.Values.Sum(banked => banked.Count);
            Console.WriteLine($"{_kills} kills, {matches} matches and {turns} turns: nothing was lost or counted twice");
        }

        return true;
    }

    /// <summary>Starts the first match with a challenge, and all others with a rematch.</summary>
    private string OpenMatch(string last)
    {
        // A game that is killed here would stay dead: only a match restarts it.
        _isArmed = false;
        long ben = At(_ben, () => GameState.Player.Id);
        return At(_ana, () =>
        {
            string? found = null;
            var challenge = Task.CompletedTask;
            _ana.WaitUntil(
                () =>
                {
                    if (last.Length > 0)
                    {
                        TapAny(_ana, "OkButton", "ContinueButton", "RejectButton", "CollectButton", "ClaimButton", "AnewButton", "RematchButton");
                    }
                    else if (challenge.IsCompleted)
                    {
                        challenge = _ana.Game.Do(() => Challenge(ben));
                    }

                    found = ServiceLocator.Matches.AllMatches.Values.FirstOrDefault(match => match.Status == Match.MatchStatus_InProgress)?.UniqueId;
                    return found is not null && _ana.Screen is { MatchEndSequence.IsShowing: false };
                },
                Patience, "No match has opened");
            _isArmed = true;
            return found!;
        });

        static async Task Challenge(long playerId)
        {
            var profile = (await ServiceLocator.Social.Profiles.LoadPlayerProfiles([playerId]))[playerId];
            await ServiceLocator.Zomper.BeginPlayMatchWithPlayer(profile, "trial");
        }
    }

    /// <summary>Saves a picture of the screen that a player is stuck on, and prints the end of the log.</summary>
    private static bool TakePicture(StartedGame game)
    {
        string path = Path.Combine(Path.GetTempPath(), $"matches-{GameState.Player.Id}.png");
        game.TakePicture(path);
        Console.WriteLine($"{path}\n  {string.Join("\n  ", game.Log.TakeLast(20))}");
        return true;
    }

    /// <summary>Lets both players play until each sees the end of the match. Returns the error, or null.</summary>
    private string? Play(string id)
    {
        int turns = 0;
        var passed = Stopwatch.StartNew();
        double start = _ana.Game.Clock.RealTime;
        var clock = Stopwatch.StartNew();
        while (_banked.Keys.Count(game => At(game, () => Step(game, id))) < _banked.Count || !_dead.IsEmpty)
        {
            int banked = _banked.Values.Sum(scores => scores.Count);
            if (banked > turns)
            {
                turns = banked;
                passed.Restart();
            }

            while (_ana.Game.Clock.RealTime - start > Haste * clock.Elapsed.TotalSeconds)
            {
                Thread.Sleep(1);
            }

            if (passed.Elapsed.TotalSeconds > Patience)
            {
                return "the match is stuck: " + string.Join("; ", _banked.Keys.Select(game => At(game, () =>
                    $"{game.View?.Id} {Find(id)?.Status}, turn {Find(id)?.TurnCount} of {Find(id)?.ActivePlayer}")));
            }
        }

        return null;
    }

    /// <summary>Taps what the screen asks for next. Returns true once it shows the end of the match.</summary>
    private bool Step(StartedGame game, string id)
    {
        if (_dead.TryRemove(game, out string? saved))
        {
            game.Kill(saved);
            game.IsOnline = true;
            game.Start();
            PurchaseTrial.GoHome(game);
            return false;
        }

        if (game.Screen is { MatchEndSequence.IsShowing: true } && Find(id)?.Status == Match.MatchStatus_Complete)
        {
            return true;
        }

        // "GreenButton" retries a turn that couldn't be sent, "AnewButton" gives up a win streak.
        if (TapAny(game, "GreenButton", "OkButton", "AnewButton"))
        {
            return false;
        }

        if (game.Screen is { MatchEndSequence.IsShowing: false })
        {
            new TablePlayer(game).Act(id, _banked[game]);
        }
        else if (Find(id) is { } match && (match.ActivePlayer == GameState.Player.Id || match.Status == Match.MatchStatus_Complete))
        {
            // The list starts with the match in which it is the player's turn. Announcements may cover it.
            var rows = game.View?.SceneObject.GetComponentsInChildren<LobbyMatchCellView>() ?? [];
            if (!TapAny(game, "ContinueButton", "RejectButton", "CollectButton", "ClaimButton", "CloseButton", "HomeButton") && rows.MaxBy(row => row.Transform.Position.Y) is { } first)
            {
                game.Tap(first.SceneObject);
            }
        }

        game.Game.Advance(0.25);
        return false;
    }

    /// <summary>Waits for a moment after a tap, so that a button which is just disappearing isn't tapped twice.</summary>
    private static bool TapAny(StartedGame game, params string[] ids)
    {
        bool isTapped = game.TapAny(ids);
        game.Game.Advance(isTapped ? 1 : 0);
        return isTapped;
    }

    private string? Compare(string id)
    {
        var ends = _banked.Keys.Select(game => At(game, () => (GameState.Player.Id, Match: Find(id)!))).ToList();
        if (!ends[0].Match.DeserializedGameState!.Equals(ends[1].Match.DeserializedGameState) || !ends[0].Match.WinningPlayers.SequenceEqual(ends[1].Match.WinningPlayers))
        {
            return "the players see different results";
        }

        foreach (var (played, (player, match)) in _banked.Values.Zip(ends))
        {
            var stored = match.DeserializedGameState!.Turns.Where(turn => turn.PlayerId == player).Select(turn => turn.Score).ToList();
            if (!stored.SequenceEqual(played))
            {
                return $"{player} played {string.Join(' ', played)}, but {string.Join(' ', stored)} is stored";
            }
        }

        foreach (var (game, played) in _banked)
        {
            int booked = At(game, () => GameState.Player.TurnsCompleted) - _turnsBefore[game];
            if (booked != played.Count)
            {
                return $"{booked} turns are in the player record, but {played.Count} were played";
            }
        }

        return null;
    }

    /// <summary>Kills the services at every third request: before it, while it is handled, or after it but before the response is received.</summary>
    private async Task<HttpResponseMessage> KillNowAndThen(StartedGame game, HttpRequestMessage request, Func<Task<HttpResponseMessage>> send)
    {
        if (!_isArmed || !_starting.IsCompleted || _kills >= _wanted || !request.RequestUri!.Query.Contains("MatchAction", StringComparison.Ordinal) || ++_requests % 3 != 0)
        {
            return await send();
        }

        _kills++;
        switch (_random.Next(4))
        {
            case 0:
                Kill();
                return await send();
            case 1:
                var kill = Task.Run(async () =>
                {
                    await Task.Delay(_random.Next(10));
                    Kill();
                });
                try
                {
                    return await send();
                }
                finally
                {
                    await kill;
                }

            case 2:
                (await send()).Dispose();
                string saved = Path.Combine(_folder, $"game-{_kills}");
                game.CopyFiles(saved);
                game.IsOnline = false;
                _dead[game] = saved;
                throw new HttpRequestException("The game was killed");

            default:
                (await send()).Dispose();
                Kill();
                throw new HttpRequestException("The response was lost");
        }
    }

    /// <summary>Both games may call this at the same moment; the services are then killed and restarted only once.</summary>
    private void Kill()
    {
        lock (_random)
        {
            if (!_starting.IsCompleted)
            {
                return;
            }

            _services.Kill();
            _services.WaitForExit();
            _services.Dispose();
            int pause = _random.Next(1500);
            _starting = Task.Run(() =>
            {
                Thread.Sleep(pause);
                _services = Serve();
            });
        }
    }
}
