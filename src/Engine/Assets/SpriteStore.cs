using System.Collections.Concurrent;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>The pictures of an asset folder. Each file is read once.</summary>
public sealed class SpriteStore(AssetFolder folder)
{
    /// <summary>The limit for the decoded pixels of recently drawn pictures.</summary>
    private const long MostDecodedBytes = 64 << 20;

    /// <summary>This folder has larger versions, under the same names, of pictures that some screen shows large.</summary>
    private const string LargeFolder = "large/";

    private readonly ConcurrentDictionary<string, Sprite?> _sprites = new();

    static SpriteStore() => SKGraphics.SetResourceCacheTotalByteLimit(MostDecodedBytes);

    public static SpriteStore Default { get; } = new(AssetFolder.Default);

    /// <summary>Returns the picture of that name, or null if it is missing or broken, which is logged once.</summary>
    public Sprite? Find(string name) => _sprites.GetOrAdd(name, Read);

    private Sprite? Read(string name)
    {
        string? file = folder.Find(name, ".webp", ".png", ".jpg");
        string? large = folder.Find(LargeFolder + name, ".webp");
        var sprite = file is null ? null : Sprite.DecodeWhenDrawn(name, File.ReadAllBytes(file), large is null ? null : () => File.ReadAllBytes(large));
        if (sprite is null)
        {
            EngineApp.CurrentOrNull?.Log.Error(file is null ? $"The picture '{name}' is missing" : $"The picture '{file}' is broken");
        }

        return sprite;
    }
}
