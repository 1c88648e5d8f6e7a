/*
 * Compares the compiled Dawg<bool> file with a frozen set of the same words in loading time,
 * lookup time and memory. ReadWords unpacks the source word list, once for the shared _words and
 * again whenever a set has to be built from scratch. The compiled file and the list must come from
 * the same words, or the two sides no longer do the same work.
 */
using System.Collections.Frozen;
using System.IO.Compression;
using Studio.Engine;
using Studio.Game;

namespace Studio.Benchmarks;

/// <summary>Compares the English dictionary with a set of the same words.</summary>
public static class DictionaryBenchmarks
{
    private static readonly string _file = Path.Combine(CompiledContent.Resources.Root, DAWGManager.GetFileName(DAWGManager.EnglishLocale));
    private static readonly string[] _words = ReadWords();

    /// <summary>
    /// Loads the dictionary ten times, since a single load would mostly measure the garbage collection of the previous set. The set reads its words
    /// from a file, too.
    /// </summary>
    public static void LoadingADictionary() => Bench.Compare(
        $"Load a dictionary of {_words.Length} words ten times",
        () =>
        {
            for (int i = 0; i < 10; i++)
            {
                Dawg<bool>.Load(File.OpenRead(_file));
            }
        },
        "filling a frozen set from a list",
        () => ReadWords().ToFrozenSet(StringComparer.Ordinal),
        0.5);

    public static void LookingUpGuesses()
    {
        var dawg = Dawg<bool>.Load(File.OpenRead(_file));
        var set = _words.ToFrozenSet(StringComparer.Ordinal);
        // Each word of five letters yields two guesses, itself and a copy with its first letter
        // moved to the end: "crane" also gives "ranec". This mixes hits with guesses that are
        // mostly misses.
        string[] guesses = [.. _words.Where(word => word.Length == 5).SelectMany(word => new[] { word, word[1..] + word[0] })];
        // The fixed seed gives the same order in each run, and shuffling separates a word from its
        // twin.
        new Random(1).Shuffle(guesses);
        Bench.Compare($"Look up {guesses.Length} guesses", () => guesses.Count(guess => dawg[guess]), "a frozen set", () => guesses.Count(set.Contains), 4);
    }

    public static void MemoryOfADictionary()
    {
        long dawg = Measure(() => Dawg<bool>.Load(File.OpenRead(_file)));
        long set = Measure(() => ReadWords().ToFrozenSet(StringComparer.Ordinal));
        // The goal is missed if the dictionary takes more than a tenth of the set's bytes. This is
        // only printed, and nothing is thrown.
        Console.WriteLine($"{"Memory of a dictionary",-52} {dawg / 1024.0,7:F0} KB   {(double)dawg / set,6:F2} x a frozen set ({set / 1024} KB), goal 0.10 x{(dawg > set / 10 ? "   MISSED" : "")}");
    }

    private static long Measure<T>(Func<T> make)
    {
        // The first object is thrown away, so that memory allocated once, such as static data,
        // isn't counted as part of the second.
        make();
        long before = GC.GetTotalMemory(forceFullCollection: true);
        var made = make();
        long bytes = GC.GetTotalMemory(forceFullCollection: true) - before;
        // Without this, the object could be collected before the second reading, as nothing else
        // uses it.
        GC.KeepAlive(made);
        return bytes;
    }

    private static string[] ReadWords()
    {
        string list = Path.Combine(AssetFolder.Locate("content"), "Letrix", "Words", DAWGManager.EnglishLocale + ".txt.gz");
        using var reader = new StreamReader(new GZipStream(File.OpenRead(list), CompressionMode.Decompress));
        // Only line feeds separate the words, and the empty entry after a final one is dropped.
        return reader.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries);
    }
}
