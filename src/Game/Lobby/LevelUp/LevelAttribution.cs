/*
 * Sends a general event for every level reported, preceded by a numbered one for chosen levels.
 */
namespace Studio.Game;

/// <summary>Tells the attribution service how far players get.</summary>
public static class LevelAttribution
{
    private const int EachLevelUpTo = 20;
    private static readonly int[] _later = [22, 24, 25, 26, 28, 30, 32, 34, 36, 38, 40, 42, 44, 46, 48, 50];

    public static void Tell(int level)
    {
        // Levels 20 and 22 get their own event; 1, 21 and 23 do not.
        if (level is > 1 and <= EachLevelUpTo || _later.Contains(level))
        {
            ServiceLocator.Adjust.LogEvent($"level_reached_{level}");
        }

        ServiceLocator.Adjust.LogEvent("level_reached");
    }
}
