namespace Studio.Game;

/// <summary>
/// Marks commands whose result is saved on the device immediately, so that players can't undo a roll by closing the app. The upload to the cloud can
/// wait.
/// </summary>
public interface ICommandFinal;
