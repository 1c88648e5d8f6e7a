namespace Studio.Backend;

/// <summary>
/// Thrown if the services can't run because of an invalid setting. The message is for the host: it names the setting, its value and the allowed
/// values.
/// </summary>
public sealed class WrongSettingException(string setting, string? value, string allowed)
    : Exception($"The setting {setting} is \"{value}\". It must be {allowed}.");
