/*
 * Covers the builders that turn words into a graph, with one payload per word or with several.
 * Words are inserted one by one or converted from a collection, and building then merges equal
 * branches and yields a dictionary that can be searched. The tests count nodes, read values back
 * before and after building, and search by prefix, by letter choices and by phrase.
 */
namespace Studio.Game.Tests;

public sealed class DawgBuilderTest
{
    [Theory]
    [InlineData("car cars bar bars", 5)]
    [InlineData("bars cars car bar", 5)]
    [InlineData("car cars bar", 7)]
    [InlineData("", 1)]
    public void Identical_branches_of_the_word_graph_are_merged(string words, int nodes) =>
        Assert.Equal(nodes, words.Split(' ').Where(word => word.Length > 0).ToDawg(word => word, _ => true).GetNodeCount());

    [Fact]
    public void Inserting_a_word_again_replaces_its_payload()
    {
        var builder = new DawgBuilder<int>();
        builder.Insert("card", 1);
        builder.Insert("car", 0);
        builder.Insert("cart", 2);
        builder.Insert("card", 3);
        builder.Insert("", 4);
        Assert.True(builder.TryGetValue("card", out int card));
        // The payload 0 is the default of int and counts as no entry, so "car" is also absent from
        // the built list below.
        Assert.False(builder.TryGetValue("car", out _));
        Assert.False(builder.TryGetValue("cards", out _));
        Assert.Equal([("", 4), ("card", card), ("cart", 2)], builder.BuildYaleDawg());
        Assert.Equal(3, card);
        // Building ends the life of the builder: later inserts throw.
        Assert.Throws<InvalidOperationException>(() => builder.Insert("cards", 5));
    }

    [Fact]
    public void Words_can_have_many_payloads()
    {
        var phrases = new Dictionary<string, string[]>
        {
            ["new"] = ["adjective"],
            ["new york"] = ["city", "state", "team"],
            ["york city"] = ["team"],
            ["n"] = ["letter"],
        };
        MultiDawgBuilder<string>[] builders = [new(), phrases.ToMultiDawgBuilderParallel(phrase => phrase.Key, phrase => phrase.Value)];
        foreach (var (phrase, payloads) in phrases)
        {
            builders[0].Insert(phrase, payloads);
        }

        foreach (var dawg in builders.Select(builder => builder.BuildMultiDawg()))
        {
            Assert.Equal(3, dawg.MaxPayloads);
            Assert.Equal(phrases["new york"], dawg["new york"]);
            Assert.Empty(dawg["new y"]);
            Assert.Equal(["new", "new york"], dawg.MatchPrefix("ne").Select(match => match.Word));
            // The string lists the letters allowed at the first position. Nothing starts with x,
            // and y is reached only on the way to "york city", so it has no payloads.
            Assert.Equal([("n", 1), ("y", 0)], dawg.MatchTree(["nxy"]).Select(match => (match.Word, match.Payloads.Count())));
            // The longest entry made of leading words wins. "new york city" is no entry, so two
            // words are used.
            Assert.Equal(phrases["new york"], dawg.MultiwordFind(["new", "york", "city"], ' ', out int words));
            Assert.Equal(2, words);
            Assert.Empty(dawg.MultiwordFind(["york", "town"], ' ', out words));
            Assert.Equal(0, words);
        }
    }

    [Theory]
    [InlineData("4D44574701000000", "Invalid version.")]
    [InlineData("0000000002000000", "Invalid signature.")]
    public void Multi_payload_dictionaries_reject_files_with_a_wrong_signature_or_version(string bytes, string reason) =>
        Assert.Equal(reason, Assert.Throws<InvalidDataException>(() => MultiDawgBuilder<int>.LoadFrom(new MemoryStream(Convert.FromHexString(bytes)))).Message);
}
