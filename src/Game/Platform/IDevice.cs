namespace Studio.Game;

/// <summary>What the device tells about itself.</summary>
public interface IDevice
{
    /// <summary>Stays the same as long as the game is installed.</summary>
    string UniqueIdentifier { get; }

    string Model { get; }

    bool IsTablet => false;

    /// <summary>The system's name and version.</summary>
    string OperatingSystem => "";

    /// <summary>0 when the device does not tell, like the numbers that follow.</summary>
    int SystemMemoryMegabytes => 0;

    int GraphicsMemoryMegabytes => 0;

    int ProcessorCount => 0;

    int ProcessorMegahertz => 0;

    int AndroidSdkLevel { get; }

    /// <summary>The two letters of the system's language, in lower case.</summary>
    string Language { get; }

    /// <summary>The system's language and region, for example "pt_BR"; null when the system does not tell.</summary>
    string? LocaleIdentifier { get; }

    /// <summary>Where the system believes to be, as two letters; empty when it does not tell.</summary>
    string Region { get; }

    /// <summary>Gives the player's hand a feeling for what happens; most desktops can't.</summary>
    void Shake(HapticsExpression expression) { }

    /// <summary>The icon that stands for the app's own; only phones have others.</summary>
    string? AlternateIconName { get => null; set { } }

    /// <summary>The name of the device's mobile network; null without one.</summary>
    string? NetworkOperatorName => null;

    string GetAdvertisingId();

    Task<string> GetAppSetId();
}
