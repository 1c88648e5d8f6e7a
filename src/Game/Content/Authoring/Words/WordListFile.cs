using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace Studio.Game;

/// <summary>
/// A compressed list of all words of a language, which the build compiles into a dictionary. Because this takes about a second, the dictionary ends
/// with a hash of the list, and is reused while the hash matches.
/// </summary>
public sealed class WordListFile(string path)
{
    /// <summary>Increase this to rebuild all dictionaries.</summary>
    private const byte Version = 1;

    /// <summary>Returns the dictionary. Reuses the old one if it was built from the same list.</summary>
    public byte[] MakeDictionary(byte[] old)
    {
        byte[] list = File.ReadAllBytes(path);
        byte[] hash = SHA256.HashData([.. list, Version]);
        if (old.AsSpan().EndsWith(hash))
        {
            return old;
        }

        using var reader = new StreamReader(new GZipStream(new MemoryStream(list), CompressionMode.Decompress), Encoding.UTF8);
        string[] words = reader.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries);
        var dictionary = new MemoryStream();
        words.ToDawgParallel(word => word, _ => true).SaveTo(dictionary);
        dictionary.Write(hash);
        return dictionary.ToArray();
    }
}
