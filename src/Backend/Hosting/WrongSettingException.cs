namespace Studio.Backend;

/// <summary>The services can't run with a setting as it is. The message is for whoever runs them: it names the setting, its value and what it may be.</summary>
public sealed class WrongSettingException(string setting, string? value, string allowed)
    : Exception($"The setting {setting} is \"{value}\". It must be {allowed}.");
