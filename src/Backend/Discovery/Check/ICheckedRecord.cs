using System.Text.Json;

namespace Studio.Backend;

/// <summary>An authored record whose values must fit together. Only the build checks that: the services take what a host has written.</summary>
internal interface ICheckedRecord
{
    /// <exception cref="JsonException">The record is wrong.</exception>
    void Check();

    /// <exception cref="JsonException">The condition doesn't hold.</exception>
    protected static void Require(bool condition, string mistake)
    {
        if (!condition)
        {
            throw new JsonException(mistake);
        }
    }
}
