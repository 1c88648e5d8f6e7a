namespace Studio.Game;

/// <summary>Brings the boards of word levels to the device.</summary>
public interface ILevelDataManager
{
    Task<bool> Init(int levelDataVersion);

    /// <summary>The board from the device or else from the content network; null when neither has it.</summary>
    Task<WordLevelComponent?> LoadLevelAsync(string levelId);

    /// <summary>The board if it is on the device.</summary>
    WordLevelComponent? LoadLevelImmediate(string levelId);

    bool HasLevelCached(string levelId);

    /// <summary>The main loop calls it every frame.</summary>
    void Update();
}
