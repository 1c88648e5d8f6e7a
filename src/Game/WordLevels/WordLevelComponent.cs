namespace Studio.Game;

public sealed partial class WordLevelComponent
{
    /// <summary>The name of the file with one level's board, without its ending.</summary>
    public static string WordLevelToName(string levelId) => "WordLevelData_" + levelId;
}
