using Studio.Game.Tests;

namespace Studio.Benchmarks;

/// <summary>
/// "tutorials [NAMES]": kills the game at each step of each lobby tutorial, and checks that the tutorial starts again and pays its reward only once.
/// </summary>
internal static class TutorialTrial
{
    /// <summary>Returns false if the arguments ask for another command.</summary>
    public static bool Run(string[] args)
    {
        if (args is not ["tutorials", .. var wanted])
        {
            return false;
        }

        foreach (var (name, matches, gems) in TutorialKills.All.Where(each => wanted.Length == 0 || wanted.Contains(each.Name)))
        {
            using var trial = new TutorialKills();
            var (kills, given) = trial.Play(name, matches);
            Console.WriteLine($"{name,-24} killed {kills} times, granted {given} gems{(given == gems ? "" : $" instead of {gems}")}");
            System.Environment.ExitCode |= given == gems ? 0 : 1;
        }

        return true;
    }
}
