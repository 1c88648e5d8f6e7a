using System.Globalization;
using System.Reflection;
using Studio.Benchmarks;

// Players in America aren't asked for consent to adverts, which would delay each start.
CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = new("en-US");

if (args is [nameof(WaitingBenchmarks.ShowLobby)])
{
    WaitingBenchmarks.ShowLobby();
    return;
}

// "kills [COUNT]": kills a game while it saves, and looks for lost progress.
if (await KillTrial.Run(args))
{
    return;
}

// "purchases [COUNT]": kills a game during purchases, and looks for goods that were paid but not granted, or granted but not paid.
if (PurchaseTrial.Run(args))
{
    return;
}

// "matches [KILLS] [SEED]": kills the services while two people play, and looks for turns that were lost or counted twice.
if (await MatchTrial.Run(args))
{
    return;
}

// "records [ROUNDS] [SEED]": interrupts the services while they restore a damaged or lost database, and looks for lost players.
if (await RecordsTrial.Run(args))
{
    return;
}

// "year", optionally with a folder and a number of players: measures how fast the services start, respond and stop after a year.
if (await YearTrial.Run(args))
{
    return;
}

// "copying FOLDER": measures how long a turn takes during a backup of a database that "year" has filled.
if (await CopyTrial.Run(args))
{
    return;
}

if (await TurnCost.Run(args))
{
    return;
}

// "start": measures how long the game takes to start in a new process.
if (StartTrial.Run(args))
{
    return;
}

// "stranger": plays the game from its first start like someone who has never seen it, and takes pictures.
if (StrangerTrial.Run(args))
{
    return;
}

// "career": plays the first eight days, and prints what a player sees after each match.
if (CareerTrial.Run(args))
{
    return;
}

// "seen [DAYS]": prints what several players see in that time, and what never comes up.
if (SeenTrial.Run(args))
{
    return;
}

// "end": takes pictures of everything that is shown after a match.
if (EndTrial.Run(args))
{
    return;
}

// "memory [MATCHES]": measures how much memory the game needs after that many matches.
if (MemoryTrial.Run(args))
{
    return;
}

// "tutorials": kills the game at each step of each tutorial.
if (TutorialTrial.Run(args))
{
    return;
}

// "player": creates a player who has completed the tutorials, as a starting point for other checks.
if (SettledPlayer.Run(args))
{
    return;
}

// "balance": plays ten thousand matches and compares the results with docs/balance.md.
if (args is ["balance"])
{
    Balance.Run();
    return;
}

// "duels": only plays against the bots of the duel journey and the play-offs.
if (args is ["duels"])
{
    Balance.RunDuels();
    return;
}

// "luck": calculates how lucky a turn can be.
if (args is ["luck"])
{
    DiceLuck.Run();
    return;
}

// "leagues": plays ten thousand seasons and compares the results with docs/balance.md.
if (args is ["leagues"])
{
    await LeagueBalance.Run();
    return;
}

// "economy": plays sixty days of several players and compares the results with docs/balance.md.
if (args is ["economy"])
{
    await EconomyBalance.Run();
    return;
}

// Every public static method without parameters in a class whose name ends in "Benchmarks" is a benchmark. Arguments select benchmarks by name. After
// "once", each benchmark runs a single time without being measured, and the program fails if one of them does.
Bench.IsTrial = args is ["once", ..];
string[] wanted = Bench.IsTrial ? args[1..] : args;
Faults.Watch();
var told = Console.Out;
if (Bench.IsTrial)
{
    Console.SetOut(TextWriter.Null);
}

foreach (var type in Assembly.GetExecutingAssembly().GetTypes().Where(t => t.Name.EndsWith("Benchmarks", StringComparison.Ordinal) && t is { IsAbstract: true, IsSealed: true }).OrderBy(t => t.Name, StringComparer.Ordinal))
{
    foreach (var method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.DeclaredOnly).Where(m => m.GetParameters().Length == 0))
    {
        if (wanted.Length == 0 || wanted.Any(word => $"{type.Name}.{method.Name}".Contains(word, StringComparison.OrdinalIgnoreCase)))
        {
            try
            {
                method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, null, null);
                Faults.Check();
            }
            catch (Exception e) when (Bench.IsTrial)
            {
                told.WriteLine($"{type.Name}.{method.Name} failed: {e}");
                Faults.Forget();
                System.Environment.ExitCode = 1;
            }
        }
    }
}
