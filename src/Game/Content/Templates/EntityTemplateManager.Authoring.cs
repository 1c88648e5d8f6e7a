using Google.Protobuf;

namespace Studio.Game;

public sealed partial class EntityTemplateManager
{
    private const string EditorCacheName = ".CachedContentLib";

    /// <summary>True to compile the authored content even if the cached result is up to date.</summary>
    public bool IgnoreEditorCache { get; set; }

    /// <summary>Loads the templates of a folder of authored files, for authoring tools. They are only compiled again if a file has changed.</summary>
    public async Task<bool> LoadFromCachedEditorContent(string contentFolder, Func<string, Task<ContentSet?>> compile)
    {
        string cache = Path.Combine(contentFolder, EditorCacheName);
        if (ReadFreshCache(contentFolder, cache) is { } cached)
        {
            return InitFromContentLibrary(cached);
        }

        if (await compile(contentFolder) is not { } library)
        {
            _log.Error("Failed to parse library");
            return false;
        }

        await File.WriteAllBytesAsync(cache, library.ToByteArray());
        return InitFromContentLibrary(library);
    }

    private ContentSet? ReadFreshCache(string contentFolder, string cache)
    {
        if (IgnoreEditorCache || !File.Exists(cache))
        {
            return null;
        }

        var written = File.GetLastWriteTimeUtc(cache);
        if (FileUtils.GatherFiles(new DirectoryInfo(contentFolder)).Exists(file => file.LastWriteTimeUtc > written))
        {
            return null;
        }

        try
        {
            return ContentSet.Parser.ParseFrom(File.ReadAllBytes(cache));
        }
        catch (InvalidProtocolBufferException e)
        {
            _log.Error($"Caught exception parsing from library, automatically regenerating - exception was {e.Message}");
            return null;
        }
    }
}
