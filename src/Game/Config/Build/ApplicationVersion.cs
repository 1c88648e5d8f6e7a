using System.Globalization;

namespace Studio.Game;

/// <summary>A version of the app or its content: major, minor and build.</summary>
public sealed partial class ApplicationVersion
{
    private static readonly Logger _log = Logger.For<ApplicationVersion>();

    /// <summary>False only if <see cref="Parse"/> got a text that is no version.</summary>
    public bool IsValid { get; private init; } = true;

    /// <summary>Parses "major.minor.build". Logs any other text and returns an invalid 0.0.0.</summary>
    public static ApplicationVersion Parse(string? text)
    {
        string[] pieces = text?.Split('.') ?? [];
        if (pieces.Length >= 3 && Read(pieces[0], out int major) && Read(pieces[1], out int minor) && Read(pieces[2], out int build))
        {
            return new ApplicationVersion { MajorVersion = major, MinorVersion = minor, BuildVersion = build };
        }

        _log.Error($"Caught parse exception parsing application version from {text} Setting to 0.0.0");
        return new ApplicationVersion { IsValid = false };

        static bool Read(string piece, out int number) => int.TryParse(piece, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);
    }

    /// <summary>Returns the version with at least three digits for the build, for example 1.4.007.</summary>
    public string ToVersionString() => string.Create(CultureInfo.InvariantCulture, $"{MajorVersion}.{MinorVersion}.{BuildVersion:000}");

    public bool IsAtleast(ApplicationVersion other) => Numbers.CompareTo(other.Numbers) >= 0;

    public bool IsAtleast(string other) => IsAtleast(Parse(other));

    public bool IsAfter(ApplicationVersion other) => Numbers.CompareTo(other.Numbers) > 0;

    public bool IsExactly(ApplicationVersion other) => Numbers == other.Numbers;

    private (int Major, int Minor, int Build) Numbers => (MajorVersion, MinorVersion, BuildVersion);
}
