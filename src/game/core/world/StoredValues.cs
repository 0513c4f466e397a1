/*
 * Keeps value types that the preferences lack by mapping them to integers and strings. Longs take
 * two integer entries under suffixed keys; vectors and quaternions share Write and Read, which
 * encode their floats as one Base64 string. Nothing here calls Preferences.Save.
 */
using System.Buffers.Binary;
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>Poses, flags and long numbers on top of the preferences.</summary>
public static class StoredValues
{
    public static void SetBool(string key, bool value) => Preferences.SetInt(key, value ? 1 : 0);
    /// <summary>
    /// The fallback serves only a missing key; a stored number other than 1 reads as false.
    /// </summary>
    public static bool GetBool(string key, bool fallback) => Preferences.Has(key) ? Preferences.GetInt(key) == 1 : fallback;

    public static void SetLong(string key, long value)
    {
        // Keeps the bits, not the number: 3000000000 is stored as -1294967296 with a high half of
        // 0. GetLong goes back through uint, so that this sign does not spill into the upper half.
        Preferences.SetInt(key + "_lowBits", unchecked((int)value));
        Preferences.SetInt(key + "_highBits", (int)(value >> 32));
    }

    /// <summary>A half that is missing is taken from the fallback.</summary>
    public static long GetLong(string key, long fallback = 0) =>
        unchecked((uint)Preferences.GetInt(key + "_lowBits", (int)fallback)) | (long)Preferences.GetInt(key + "_highBits", (int)(fallback >> 32)) << 32;

    public static void SetVector(string key, Vector3 v) => Write(key, v.X, v.Y, v.Z);
    public static void SetQuaternion(string key, Quaternion q) => Write(key, q.X, q.Y, q.Z, q.W);

    /// <summary>Null when missing, not decodable or not finite.</summary>
    public static Vector3? GetVector(string key) => Read(key, 3) is { } f ? new Vector3(f[0], f[1], f[2]) : null;

    /// <summary>
    /// Near-zero quaternions have no usable direction and give null; (0, 0, 0, 0.9) has a squared
    /// length of 0.81 and is normalised.
    /// </summary>
    public static Quaternion? GetQuaternion(string key) =>
        Read(key, 4) is { } f && new Quaternion(f[0], f[1], f[2], f[3]) is var q && q.LengthSquared() > 0.5f ? Quaternion.Normalize(q) : null;

    // A type byte 0 for "array of floats", then little-endian floats, as Base64.
    private static void Write(string key, params ReadOnlySpan<float> values)
    {
        var bytes = new byte[1 + values.Length * 4];
        for (var i = 0; i < values.Length; i++) BinaryPrimitives.WriteSingleLittleEndian(bytes.AsSpan(1 + i * 4), values[i]);
        Preferences.SetString(key, Convert.ToBase64String(bytes));
    }

    private static float[]? Read(string key, int count)
    {
        var bytes = new byte[64];
        // The exact length, 13 bytes for a vector and 17 for a quaternion, keeps one from being
        // read as the other. Data beyond the 64-byte buffer fails to decode.
        if (!Convert.TryFromBase64String(Preferences.GetString(key), bytes, out var length) || length != 1 + count * 4 || bytes[0] != 0) return null;
        var values = new float[count];
        for (var i = 0; i < count; i++) values[i] = BinaryPrimitives.ReadSingleLittleEndian(bytes.AsSpan(1 + i * 4));
        return values.All(float.IsFinite) ? values : null;
    }
}
