using System.Security.Cryptography;
using Google.Protobuf;

namespace Studio.Game;

/// <summary>
/// Knows again, whatever any clock says, the saves in the cloud that the device's record grew out of: the one it was loaded from,
/// and those that it sent there since. It is kept beside the record on the device.
/// </summary>
internal sealed class CloudAncestors
{
    private const int MostKept = 16;
    private readonly List<ByteString> _digests = [];

    public CloudAncestors(ByteString? kept = null)
    {
        for (int i = 0; i + SHA256.HashSizeInBytes <= kept?.Length; i += SHA256.HashSizeInBytes)
        {
            _digests.Add(ByteString.CopyFrom(kept.Span.Slice(i, SHA256.HashSizeInBytes)));
        }
    }

    /// <summary>Names a save that is, or may soon be, the cloud's.</summary>
    public void Add(ReadOnlySpan<byte> payload)
    {
        _digests.Add(Digest(payload));
        if (_digests.Count > MostKept)
        {
            _digests.RemoveAt(0);
        }
    }

    /// <summary>The cloud holds this save now. An older one comes there only by a hand that wants it, and is then no ancestor.</summary>
    public void Confirm(ReadOnlySpan<byte> payload) => _digests.RemoveRange(0, Math.Max(_digests.LastIndexOf(Digest(payload)), 0));

    public bool Contains(ReadOnlySpan<byte> payload) => _digests.Contains(Digest(payload));

    public ByteString Write() => ByteString.CopyFrom([.. _digests.SelectMany(digest => digest)]);

    private static ByteString Digest(ReadOnlySpan<byte> payload) => ByteString.CopyFrom(SHA256.HashData(payload));
}
