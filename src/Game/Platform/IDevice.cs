namespace Studio.Game;

/// <summary>Information about the device.</summary>
public interface IDevice
{
    /// <summary>An id that doesn't change while the game is installed.</summary>
    string UniqueIdentifier { get; }

    string Model { get; }

    bool IsTablet => false;

    /// <summary>The name and version of the operating system.</summary>
    string OperatingSystem => "";

    /// <summary>0 if unknown, like the numbers that follow.</summary>
    int SystemMemoryMegabytes => 0;

    int GraphicsMemoryMegabytes => 0;

    int ProcessorCount => 0;

    int ProcessorMegahertz => 0;

    int AndroidSdkLevel { get; }

    /// <summary>The system language as a two-letter code in lower case.</summary>
    string Language { get; }

    /// <summary>The system language and region, for example "pt_BR", or null if unknown.</summary>
    string? LocaleIdentifier { get; }

    /// <summary>The system region as a two-letter code, or empty if unknown.</summary>
    string Region { get; }

    /// <summary>Plays a haptic effect. Most desktops don't support this.</summary>
    void Shake(HapticsExpression expression) { }

    /// <summary>The icon that replaces the default app icon. Only phones support this.</summary>
    string? AlternateIconName { get => null; set { } }

    /// <summary>The name of the device's mobile network, or null if there is none.</summary>
    string? NetworkOperatorName => null;

    string GetAdvertisingId();

    Task<string> GetAppSetId();
}
