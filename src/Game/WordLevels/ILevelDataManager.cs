namespace Studio.Game;

/// <summary>Loads the boards of word levels.</summary>
public interface ILevelDataManager
{
    Task<bool> Init(int levelDataVersion);

    /// <summary>Returns the board from the device or the content network. Null if neither has it.</summary>
    Task<WordLevelComponent?> LoadLevelAsync(string levelId);

    /// <summary>Returns the board if it is on the device.</summary>
    WordLevelComponent? LoadLevelImmediate(string levelId);

    bool HasLevelCached(string levelId);

    /// <summary>Called every frame.</summary>
    void Update();
}
