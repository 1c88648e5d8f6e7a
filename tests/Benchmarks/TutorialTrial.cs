using Studio.Game.Tests;

namespace Studio.Benchmarks;

/// <summary>"tutorials", with names or without: kills the game at each step of each tutorial of the lobby, and looks whether it begins anew and pays once.</summary>
internal static class TutorialTrial
{
    /// <summary>False when the command line asks for something else.</summary>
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
            Console.WriteLine($"{name,-24} {kills} kills, {given} gems{(given == gems ? "" : $", but it gives {gems}")}");
            System.Environment.ExitCode |= given == gems ? 0 : 1;
        }

        return true;
    }
}
