namespace Studio.Game;

/// <summary>The result of loading a content file in the required version.</summary>
public sealed class LoadManifestFileResult
{
    public bool Succeeded { get; set; }

    /// <summary>The version required by the manifest, or null if it doesn't contain the file.</summary>
    public ApplicationVersion? RequiredVersion { get; set; }

    /// <summary>The version on the device, or null if there is none.</summary>
    public ApplicationVersion? LoadedVersion { get; set; }

    /// <summary>The path of the file. It is a temporary one if the file couldn't be saved in the requested place.</summary>
    public required string FilePath { get; set; }
}
