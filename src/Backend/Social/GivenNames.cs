namespace Studio.Backend;

/// <summary>Generates names such as "Lucky Fox" for players who haven't chosen one, so that they can be told apart in a team or a chat.</summary>
internal sealed class GivenNames(SocialSettings settings)
{
    /// <summary>
    /// Returns the name for a player. Players who joined one after another get different names, and the tag makes each name unique.
    /// </summary>
    public string Of(long playerId)
    {
        string[][] words = settings.GivenNames;
        long round = playerId / words[0].Length;
        return FormattableString.Invariant($"{words[0][playerId % words[0].Length]} {words[1][(playerId + round) % words[1].Length]}#{playerId}");
    }
}
