namespace Studio.Game;

/// <summary>
/// Marks commands whose outcome the device keeps at once, so that nobody takes back a roll by ending the app. The cloud has time.
/// </summary>
public interface ICommandFinal;
