namespace Studio.Game;

/// <summary>Reads what the services give away: amounts of resources, by their names in the content.</summary>
internal static class ServiceGifts
{
    /// <summary>Fills a list from raw gifts, and says what is wrong with the first that can't be given; null when all is well.</summary>
    /// <param name="owner">The message or promotion that they belong to, for that text.</param>
    public static string? Read(List<object?> raw, string subjectKey, string amountKey, long owner, List<Grant> gifts)
    {
        foreach (object? item in raw)
        {
            if (item is not Dictionary<string, object?> gift)
            {
                return $"Grant was not a dictionary {owner}";
            }

            string name = gift.SafeGetString(subjectKey);
            if (name.Length == 0)
            {
                return $"ETID not set {owner}";
            }

            if (GameState.Player.GetEntityTemplateByNameThisIsExpensive(name) is not { } subject)
            {
                return $"Failed to find entity template by id {name}";
            }

            if (subject.Components?.Resource is null)
            {
                return $"Failed to find a resource to grant {name}";
            }

            int amount = gift.SafeGetInt(amountKey);
            if (amount <= 0)
            {
                return $"Amount was missing or zero {owner}";
            }

            gifts.Add(new Grant { GrantType = GrantType.ResourceGrant, GrantSubjectId = subject.EntityTemplateId, GrantAmount = amount });
        }

        return null;
    }
}
