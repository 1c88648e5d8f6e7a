using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace Studio.Game;

/// <summary>
/// A packed list of all words of a language, of which the build makes a dictionary. That takes a second, so the dictionary ends with
/// the hash of its list: while it fits, it is kept.
/// </summary>
public sealed class WordListFile(string path)
{
    /// <summary>A higher number has all dictionaries made anew.</summary>
    private const byte Version = 1;

    /// <summary>Gives the dictionary, the old one if it was made of this very list.</summary>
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
