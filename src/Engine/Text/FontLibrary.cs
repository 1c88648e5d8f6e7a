using System.Buffers.Binary;
using System.Collections.Concurrent;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>
/// The fonts in the fonts folder, read when a text first needs them, and the order of their fallbacks. All apps of a process share one library.
/// </summary>
public sealed class FontLibrary
{
    public const string Title = "title";
    public const string Body = "body";
    private const string LightBody = "Nunito_800ExtraBold";

    private static readonly string[] Fallbacks =
    [
        "Baloo2_800ExtraBold", "Nunito_900Black", "Fredoka_700Bold", "Marhey_700Bold", "Mitr_600SemiBold",
        "MPLUSRounded1c_800ExtraBold", "NotoSansKR_700Bold", "NotoSansSC_700Bold",
    ];

    private readonly Func<string, Stream?> _open;
    private readonly ConcurrentDictionary<string, Lazy<FontFace?>> _faces;
    private readonly ConcurrentDictionary<string, FaceChain> _chains = new();
    private readonly string[] _fallbacks;

    /// <summary>Uses the fonts in a folder.</summary>
    public FontLibrary(string folder, InlinePictures? pictures = null) : this(name => OpenFile(folder, name), pictures)
    {
    }

    /// <summary>Uses a function that opens a font file by name, or returns null if there is none.</summary>
    public FontLibrary(Func<string, Stream?> open, InlinePictures? pictures = null) : this(open, pictures, new(), Fallbacks)
    {
    }

    private FontLibrary(Func<string, Stream?> open, InlinePictures? pictures, ConcurrentDictionary<string, Lazy<FontFace?>> faces, string[] fallbacks)
    {
        _open = open;
        _faces = faces;
        _fallbacks = fallbacks;
        Pictures = pictures;
    }

    static FontLibrary()
    {
        // By default, Skia caches 2 MB of glyphs. The outlined titles of a large window need more.
        SKGraphics.SetFontCacheLimit(16 << 20);
    }

    public static FontLibrary Default { get; } = Of(AssetFolder.Default, SpriteStore.Default);

    /// <summary>Returns the fonts of an asset folder, with its pictures for emoji.</summary>
    public static FontLibrary Of(AssetFolder assets, SpriteStore sprites) =>
        new(Path.Combine(assets.Root, "fonts"), new InlinePictures(sprites, Path.Combine(assets.Root, "UI", "Emoji.txt")));

    /// <summary>The pictures that can appear within a text.</summary>
    public InlinePictures? Pictures { get; }

    /// <summary>Returns a library that prefers the font of a language. Chinese and Japanese share characters, but draw them differently.</summary>
    public FontLibrary ForLocale(string locale)
    {
        string? first = locale.Split('-', '_')[0].ToLowerInvariant() switch
        {
            "zh" => "NotoSansSC_700Bold",
            "ko" => "NotoSansKR_700Bold",
            "ja" => "MPLUSRounded1c_800ExtraBold",
            _ => null,
        };
        if (first is null)
        {
            return new FontLibrary(_open, Pictures, _faces, Fallbacks);
        }

        int beforeAsian = Array.IndexOf(Fallbacks, "MPLUSRounded1c_800ExtraBold");
        return new FontLibrary(_open, Pictures, _faces, [.. Fallbacks[..beforeAsian], first, .. Fallbacks[beforeAsian..].Where(name => name != first)]);
    }

    /// <summary>Returns the font of that name, or null if its file is missing or broken, which is logged once.</summary>
    public FontFace? Find(string name) => _faces.GetOrAdd(name, n => new Lazy<FontFace?>(() => Read(n))).Value;

    /// <summary>Returns the font of a style, with its fallbacks.</summary>
    internal FaceChain Chain(string face) => _chains.GetOrAdd(face, f =>
    {
        string own = f switch { Title => "LilitaOne_400Regular", Body => "Nunito_900Black", _ => f };
        return new FaceChain(this, [own, .. _fallbacks.Where(name => name != own)]);
    });

    /// <summary>Returns the bold version of a font, or null if there is none.</summary>
    internal FontFace? Bolder(FontFace face) => face.Name == LightBody ? Find("Nunito_900Black") : null;

    private static Stream? OpenFile(string folder, string name)
    {
        string file = Path.Combine(folder, name + ".ttf");
        return File.Exists(file) ? File.OpenRead(file) : null;
    }

    private FontFace? Read(string name)
    {
        using var stream = _open(name);
        if (stream is null)
        {
            EngineApp.CurrentOrNull?.Log.Error($"The font '{name}' is missing");
            return null;
        }

        // The file is memory-mapped instead of read: the Asian fonts are large, and most of their glyphs are never drawn.
        var data = stream is FileStream file ? SKData.Create(file.Name) : SKData.Create(stream);
        if (data is null || !IsWhole(data.AsSpan()) || SKTypeface.FromData(data) is not { } typeface)
        {
            EngineApp.CurrentOrNull?.Log.Error($"The font '{(stream as FileStream)?.Name ?? name}' is broken");
            return null;
        }

        return new FontFace(name, typeface, data);
    }

    /// <summary>Returns whether the file contains all tables that it lists. A truncated font still opens, but draws nothing.</summary>
    private static bool IsWhole(ReadOnlySpan<byte> file)
    {
        const int Header = 12;
        const int Entry = 16;
        if (file.Length < Header)
        {
            return false;
        }

        int count = BinaryPrimitives.ReadUInt16BigEndian(file[4..]);
        for (int i = 0; i < count; i++)
        {
            int at = Header + i * Entry;
            if (at + Entry > file.Length || BinaryPrimitives.ReadUInt32BigEndian(file[(at + 8)..]) + (long)BinaryPrimitives.ReadUInt32BigEndian(file[(at + 12)..]) > file.Length)
            {
                return false;
            }
        }

        return true;
    }
}
