using System.Globalization;
using System.Reflection;
using Studio.Benchmarks;

// In America nobody is asked for consent to adverts, which would keep each start waiting.
CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = new("en-US");

if (args is [nameof(WaitingBenchmarks.ShowLobby)])
{
    WaitingBenchmarks.ShowLobby();
    return;
}

// "kills", with a number or without: ends a saving game so many times and looks for what it lost.
if (await KillTrial.Run(args))
{
    return;
}

// "purchases", with a number or without: ends a game while it buys, and looks for what was paid and not given, or given and not paid.
if (PurchaseTrial.Run(args))
{
    return;
}

// "matches", with a number or without: kills the services while two people play, and looks for turns that were lost or counted twice.
if (await MatchTrial.Run(args))
{
    return;
}

// "records", with a number or without: interrupts the services while they bring damaged or lost records back, and counts the players.
if (await RecordsTrial.Run(args))
{
    return;
}

// "year", with a folder, a number of players or neither: how the services start, answer and end after a year.
if (await YearTrial.Run(args))
{
    return;
}

// "copying", with a folder that "year" has filled: how long a turn takes while its records are copied.
if (await CopyTrial.Run(args))
{
    return;
}

if (await TurnCost.Run(args))
{
    return;
}

// "start" opens the game in new processes and tells how long it takes.
if (StartTrial.Run(args))
{
    return;
}

// "stranger" plays the game from its first start like somebody who has never seen it, and takes pictures.
if (StrangerTrial.Run(args))
{
    return;
}

// "career" plays the first eight days, and tells what a player meets after each match.
if (CareerTrial.Run(args))
{
    return;
}

// "seen", with a number of days or without: what several players meet in that time, and what never comes up.
if (SeenTrial.Run(args))
{
    return;
}

// "end" shows the whole end of a match in pictures.
if (EndTrial.Run(args))
{
    return;
}

// "memory", with a number or without: how much the game takes after so many matches.
if (MemoryTrial.Run(args))
{
    return;
}

// "tutorials" kills the game at each step of each tutorial.
if (TutorialTrial.Run(args))
{
    return;
}

// "player" makes one who has learnt the game, for checks that go on from there.
if (SettledPlayer.Run(args))
{
    return;
}

// "balance" plays ten thousand matches and compares them with docs/balance.md.
if (args is ["balance"])
{
    Balance.Run();
    return;
}

// "duels" plays only the bots of journeys and play-offs.
if (args is ["duels"])
{
    Balance.RunDuels();
    return;
}

// "luck" calculates how lucky a turn can be.
if (args is ["luck"])
{
    DiceLuck.Run();
    return;
}

// "leagues" plays ten thousand seasons, and compares them with docs/balance.md.
if (args is ["leagues"])
{
    await LeagueBalance.Run();
    return;
}

// "economy" plays sixty days of several players, and compares them with docs/balance.md.
if (args is ["economy"])
{
    await EconomyBalance.Run();
    return;
}

// Each public static method without parameters of a class whose name ends in "Benchmarks" measures one thing.
// Words on the command line choose by name. After "once" each runs a single time, unmeasured, and the program fails if one does.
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
                told.WriteLine($"{type.Name}.{method.Name} is broken: {e}");
                Faults.Forget();
                System.Environment.ExitCode = 1;
            }
        }
    }
}
