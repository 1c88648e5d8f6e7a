namespace Studio.Game;

/// <summary>
/// What every layout of a word graph answers. A word is a row of UTF-16 code units, compared exactly; one that is not stored has the
/// default payload.
/// </summary>
public interface IDawg<TPayload>
{
    TPayload? this[IEnumerable<char> word] { get; }

    /// <summary>How many letters of the word can be followed from the root.</summary>
    int GetLongestCommonPrefixLength(IEnumerable<char> word);

    /// <summary>The stored words that begin so, the beginning itself included.</summary>
    IEnumerable<(string Word, TPayload Payload)> MatchPrefix(IEnumerable<char> prefix);

    /// <summary>The stored words with which this one begins, shortest first.</summary>
    IEnumerable<(string Word, TPayload Payload)> GetPrefixes(IEnumerable<char> key);

    int GetNodeCount();

    (string Word, TPayload Payload) GetRandomItem(Random random);
}
