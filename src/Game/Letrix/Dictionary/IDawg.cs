namespace Studio.Game;

/// <summary>
/// The operations of all word graph formats. Words are sequences of UTF-16 code units and are compared exactly. A word that isn't stored has the
/// default payload.
/// </summary>
public interface IDawg<TPayload>
{
    TPayload? this[IEnumerable<char> word] { get; }

    /// <summary>Returns how many letters of the word can be followed from the root.</summary>
    int GetLongestCommonPrefixLength(IEnumerable<char> word);

    /// <summary>Returns the stored words with this prefix, including the prefix itself.</summary>
    IEnumerable<(string Word, TPayload Payload)> MatchPrefix(IEnumerable<char> prefix);

    /// <summary>Returns the stored words that are prefixes of this one, shortest first.</summary>
    IEnumerable<(string Word, TPayload Payload)> GetPrefixes(IEnumerable<char> key);

    int GetNodeCount();

    (string Word, TPayload Payload) GetRandomItem(Random random);
}
