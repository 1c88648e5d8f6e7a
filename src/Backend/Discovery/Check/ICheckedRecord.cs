using System.Text.Json;

namespace Studio.Backend;

/// <summary>
/// An authored record whose values must be consistent with each other. Only the build checks this; the services accept what a host has written.
/// </summary>
internal interface ICheckedRecord
{
    /// <exception cref="JsonException">The record is invalid.</exception>
    void Check();

    /// <exception cref="JsonException">The condition is false.</exception>
    protected static void Require(bool condition, string mistake)
    {
        if (!condition)
        {
            throw new JsonException(mistake);
        }
    }
}
