/*
 * Compares the storage layouts of a word graph with each other and with a plain sorted dictionary
 * that holds the expected answers. A table of factories makes the same words into a graph in
 * several ways: built directly, in parallel, in compact form, or saved and loaded again. The old
 * layout is written by hand here, to prove that such files can still be read. Other tests pin the
 * exact bytes and sizes of saved files and the payload types that can be stored.
 */
using System.Text;

namespace Studio.Game.Tests;

public sealed class DawgLayoutsTest
{
    /// <summary>Words made of few different letters, so that many share a prefix or suffix.</summary>
    private static readonly SortedDictionary<string, int> _words = MakeWords();

    /// <summary>
    /// This is computed on each call rather than stored, because _makers is declared further down
    /// and would still be null while the static fields are being initialized.
    /// </summary>
    public static TheoryData<string> Layouts => [.. _makers.Keys];

    private static readonly Dictionary<string, Func<Dawg<int>>> _makers = new()
    {
        ["built"] = () => _words.ToDawg(word => word.Key, word => word.Value),
        ["built unsorted, by single letters"] = () => _words.OrderBy(word => word.Key.Reverse().AsString()).ToDawg(word => word.Key.Select(letter => letter), word => word.Value),
        ["built in parallel"] = () => _words.ToDawgParallel(word => word.Key, word => word.Value),
        ["compact"] = () => _words.ToDawgBuilder(word => word.Key, word => word.Value).BuildYaleDawg(),
        ["table"] = () => Reload(_words.ToDawg(word => word.Key, word => word.Value), asTable: true),
        ["old"] = () => Dawg<int>.Load(new MemoryStream(WriteOldLayout(_words))),
    };

    [Theory]
    [MemberData(nameof(Layouts))]
    public void All_dictionary_layouts_return_the_same_results(string layout)
    {
        var dawg = _makers[layout]();
        // Sorting first is deliberate, since not every layout promises an order. The test for the
        // compact and table layouts checks order separately.
        Assert.Equal(_words.Select(word => (word.Key, word.Value)), dawg.OrderBy(word => word.Word, StringComparer.Ordinal));
        // Besides all short texts, this asks for letters outside the alphabet, half of a surrogate
        // pair, a zero character and a text longer than any word.
        string[] questions = [.. AllTexts("abcñ", 4), "x", "abz", "ab\ud83d", "\0", "aaaaaaaaaaaaaaaaaaaaaaa"];
        foreach (string question in questions)
        {
            // A missing word gives 0 on both sides. This is unambiguous because MakeWords() only
            // hands out the payloads 1 and 2.
            Assert.Equal(_words.GetValueOrDefault(question), dawg[question]);
            Assert.Equal(_words.GetValueOrDefault(question), dawg[question.Select(letter => letter)]);
            Assert.Equal(
                _words.Keys.Max(word => word.AsSpan().CommonPrefixLength(question)),
                dawg.GetLongestCommonPrefixLength(question));
            Assert.Equal(
                _words.Keys.Where(word => word.StartsWith(question, StringComparison.Ordinal)),
                dawg.MatchPrefix(question).Select(match => match.Word).Order(StringComparer.Ordinal));
        }
    }

    [Theory]
    [InlineData("compact")]
    [InlineData("table")]
    public void Compact_and_table_layouts_list_words_in_alphabetical_order(string layout) =>
        Assert.Equal(_words.Keys, _makers[layout]().Select(word => word.Word));

    [Fact]
    public void Only_the_compact_layout_can_find_prefixes_of_a_word_and_pick_random_words()
    {
        var dawg = new[] { "", "car", "cart", "cat" }.ToDawgBuilder(word => word, _ => true).BuildYaleDawg();
        Assert.Equal(["", "car", "cart"], dawg.GetPrefixes("carts").Select(match => match.Word));
        var random = new Random(1);
        // With a fixed seed, 99 draws are the same on each run and must reach all four words,
        // including the empty one.
        Assert.Equal(["", "car", "cart", "cat"], Enumerable.Range(0, 99).Select(_ => dawg.GetRandomItem(random).Word).Distinct().Order(StringComparer.Ordinal));
        Assert.Throws<NotSupportedException>(() => _makers["table"]().GetPrefixes("carts"));
        Assert.Throws<NotSupportedException>(() => _makers["old"]().GetRandomItem(random));
        Assert.Throws<NotSupportedException>(() => dawg.SaveTo(new MemoryStream()));
    }

    [Fact]
    public void Saved_dictionaries_match_the_binary_format_exactly()
    {
        var dawg = new[] { "a" }.ToDawg(word => word, _ => true);
        // Comparing raw bytes catches a changed field order or width that a round trip would miss,
        // because saving and loading could change together.
        Assert.Equal("00000000020000000200000001000000010000000101000000610100000000010000000000", Save(dawg.SaveAsYaleDawg));
        Assert.Equal("00000000010000000200000001000000010000000101000000610000000001000000010000000000", Save(dawg.SaveAsMatrixDawg));

        static string Save(Action<Stream, Action<BinaryWriter, bool>?> save)
        {
            var stream = new MemoryStream();
            save(stream, null);
            return Convert.ToHexString(stream.ToArray());
        }
    }

    /// <summary>The number of letters takes one or two bytes, depending on the size of the alphabet.</summary>
    [Theory]
    [InlineData(255, 1, 1)]
    [InlineData(256, 2, 1)]
    [InlineData(257, 2, 2)]
    public void Dictionaries_with_large_alphabets_are_saved_with_wider_numbers(int letters, int countBytes, int letterBytes)
    {
        string[] words = [.. Enumerable.Range(0x4e00, letters).Select(letter => $"{(char)letter}")];
        var dawg = words.ToDawg(word => word, _ => true);
        var stream = new MemoryStream();
        dawg.SaveTo(stream);
        // Each of these letters takes three bytes in UTF-8, hence 3 * letters. For 256 letters the
        // sum is 16 + 5 + 4 + 768 + 4 + 4 + 1280 = 2081 bytes.
        Assert.Equal(16 + 5 + 4 + (3 * letters) + 4 + (2 * countBytes) + (letters * (letterBytes + 4)), stream.Length);
        Assert.Equal(words, Reload(dawg).Select(match => match.Word));
        Assert.Equal(words, Reload(dawg, asTable: true).Select(match => match.Word));
    }

    [Fact]
    public void All_built_in_payload_types_can_be_saved_and_loaded()
    {
        Check(true);
        Check(int.MinValue);
        Check(uint.MaxValue);
        Check(long.MinValue);
        Check(ulong.MaxValue);
        Check(byte.MaxValue);
        Check(sbyte.MinValue);
        Check(short.MinValue);
        Check(ushort.MaxValue);
        // The text mixes in letters beyond ASCII and is longer than 127 bytes, the most that
        // BinaryWriter can express in a one-byte length prefix.
        Check("né à l'œil " + new string('x', 200));
        Check('€');
        Check(-1.5e300);
        Check(-1.5e30f);
        // Dividing the smallest decimal by 1000 keeps all 96 bits of the number set and adds a
        // sign and a scale of 3, so each part of the value must survive.
        Check(-79228162514264337593543950335m / 1000);
        Assert.Contains("is not a built-in type", Assert.Throws<NotSupportedException>(() => Check(new Version(1, 2))).Message);

        static void Check<T>(T payload)
        {
            var dawg = new[] { "a", "b" }.ToDawg(word => word, _ => payload);
            Assert.Equal(payload, Reload(dawg)["b"]);
            Assert.Equal(payload, Reload(dawg, asTable: true)["b"]);
        }
    }

    private static Dawg<T> Reload<T>(Dawg<T> dawg, bool asTable = false)
    {
        var stream = new MemoryStream();
        if (asTable)
        {
            dawg.SaveAsMatrixDawg(stream);
        }
        else
        {
            dawg.SaveTo(stream);
        }

        // Saving leaves the position at the end, so loading would find nothing without this.
        stream.Position = 0;
        return Dawg<T>.Load(stream);
    }

    private static SortedDictionary<string, int> MakeWords()
    {
        var random = new Random(7);
        return new SortedDictionary<string, int>(
            AllTexts("abcñ", 4).Append("abcabcabca").Where(_ => random.Next(3) == 0).ToDictionary(word => word, _ => random.Next(1, 3)),
            StringComparer.Ordinal);
    }

    private static IEnumerable<string> AllTexts(string letters, int length) =>
        length == 0 ? [""] : AllTexts(letters, length - 1).SelectMany(text => letters.Select(letter => text + letter).Prepend(text)).Distinct();

    /// <summary>Writes children first. Each node has its letter, child count, children and payload.</summary>
    private static byte[] WriteOldLayout(IReadOnlyDictionary<string, int> words)
    {
        // Takes every prefix of every word as a node, longest first, so children precede parents
        // and the root "" comes last. For "a" and "ab" the nodes are "ab", "a", "", and the root
        // has index 2.
        string[] nodes = [.. words.Keys.SelectMany(word => Enumerable.Range(0, word.Length + 1).Select(length => word[..length])).Distinct().OrderByDescending(node => node.Length)];
        var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream, Encoding.UTF8);
        writer.Write(nodes.Length);
        writer.Write(nodes.Length - 1);
        Array.ForEach(nodes, node => writer.Write(node.LastOrDefault('-')));
        foreach (string node in nodes)
        {
            int[] children = [.. Enumerable.Range(0, nodes.Length).Where(i => nodes[i].Length == node.Length + 1 && nodes[i].StartsWith(node, StringComparison.Ordinal))];
            writer.Write((short)children.Length);
            Array.ForEach(children, writer.Write);
            // A prefix that is not a word itself gets the payload 0.
            writer.Write(words.GetValueOrDefault(node));
        }

        writer.Flush();
        return stream.ToArray();
    }
}
