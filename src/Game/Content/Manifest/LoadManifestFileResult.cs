namespace Studio.Game;

/// <summary>Whether the device now has the wanted version of a content file.</summary>
public sealed class LoadManifestFileResult
{
    public bool Succeeded { get; set; }

    /// <summary>The version that the manifest names; null when it names none.</summary>
    public ApplicationVersion? RequiredVersion { get; set; }

    /// <summary>The version on the device, or null.</summary>
    public ApplicationVersion? LoadedVersion { get; set; }

    /// <summary>Where the file lies: where it was wanted or, when nothing can be kept there, in a place for this run only.</summary>
    public required string FilePath { get; set; }
}
