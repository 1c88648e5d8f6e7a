using System.Buffers.Binary;
using System.Security.Cryptography;
using Google.Protobuf;

namespace Studio.Game;

/// <summary>
/// Knows again, whatever any clock says, the saves in the cloud that the device's record grew out of: the one it was loaded from,
/// and those that it sent there since. It is kept beside the record on the device.
/// </summary>
internal sealed class CloudAncestors
{
    private const int MostKept = 256;
    private readonly List<ulong> _digests = [];

    public CloudAncestors(ByteString? kept = null)
    {
        for (int i = 0; i + sizeof(ulong) <= kept?.Length; i += sizeof(ulong))
        {
            _digests.Add(BinaryPrimitives.ReadUInt64LittleEndian(kept.Span[i..]));
        }
    }

    public bool IsEmpty => _digests.Count == 0;

    /// <summary>Names a save that is, or may soon be, the cloud's.</summary>
    public void Add(ReadOnlySpan<byte> payload)
    {
        if (_digests.Count == MostKept)
        {
            // The first is the one that surely arrived.
            _digests.RemoveAt(1);
        }

        _digests.Add(Digest(payload));
    }

    /// <summary>The cloud holds this save now. An older one comes there only by a hand that wants it, and is then no ancestor.</summary>
    public void Confirm(ReadOnlySpan<byte> payload) => _digests.RemoveRange(0, Math.Max(_digests.LastIndexOf(Digest(payload)), 0));

    public bool Contains(ReadOnlySpan<byte> payload) => _digests.Contains(Digest(payload));

    public ByteString Write()
    {
        byte[] bytes = new byte[_digests.Count * sizeof(ulong)];
        for (int i = 0; i < _digests.Count; i++)
        {
            BinaryPrimitives.WriteUInt64LittleEndian(bytes.AsSpan(i * sizeof(ulong)), _digests[i]);
        }

        return ByteString.CopyFrom(bytes);
    }

    private static ulong Digest(ReadOnlySpan<byte> payload) => BinaryPrimitives.ReadUInt64LittleEndian(SHA256.HashData(payload));
}
