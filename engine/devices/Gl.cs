/*
 * Creates, fills and deletes textures in the OpenGL context that Skia draws with too. The
 * functions are looked up through SDL when an instance is made, so the context has to be current
 * by then, and again at each call. Whatever changes OpenGL's state here ends with ResetContext,
 * because Skia would otherwise go on relying on bindings that no longer hold. GlSheet builds its
 * sheets on these calls and owns the textures.
 */
using System.Runtime.InteropServices;
using SkiaSharp;
using static SDL.SDL3;

namespace Zerin.Engine;

/// <summary>The few calls of OpenGL that Skia doesn't offer: textures of which parts can be written.</summary>
internal sealed unsafe class Gl(GRContext context)
{
    public const uint Texture2D = 0x0DE1;
    public const uint Rgba8 = 0x8058;

    private const uint Rgba = 0x1908;
    private const uint UnsignedByte = 0x1401;
    private const uint Linear = 0x2601;
    private const uint ClampToEdge = 0x812F;
    private const uint MagFilter = 0x2800;
    private const uint MinFilter = 0x2801;
    private const uint WrapS = 0x2802;
    private const uint WrapT = 0x2803;
    private const uint UnpackRowLength = 0x0CF2;
    private const uint UnpackAlignment = 0x0CF5;
    private const uint PixelUnpackBuffer = 0x88EC;
    private const uint MaxTextureSizeName = 0x0D33;
    private const uint RendererName = 0x1F01;

    /// <summary>
    /// Nothing checks these casts: the parameters must match those of the OpenGL function in order
    /// and size, or the call passes garbage.
    /// </summary>
    private readonly delegate* unmanaged<int, uint*, void> _genTextures =
        (delegate* unmanaged<int, uint*, void>)Find("glGenTextures");
    private readonly delegate* unmanaged<int, uint*, void> _deleteTextures =
        (delegate* unmanaged<int, uint*, void>)Find("glDeleteTextures");
    private readonly delegate* unmanaged<uint, uint, void> _bindTexture =
        (delegate* unmanaged<uint, uint, void>)Find("glBindTexture");
    private readonly delegate* unmanaged<uint, uint, void> _bindBuffer =
        (delegate* unmanaged<uint, uint, void>)Find("glBindBuffer");
    private readonly delegate* unmanaged<uint, uint, int, void> _texParameter =
        (delegate* unmanaged<uint, uint, int, void>)Find("glTexParameteri");
    private readonly delegate* unmanaged<uint, int, void> _pixelStore =
        (delegate* unmanaged<uint, int, void>)Find("glPixelStorei");
    private readonly delegate* unmanaged<uint, int*, void> _getInteger =
        (delegate* unmanaged<uint, int*, void>)Find("glGetIntegerv");
    private readonly delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> _texImage =
        (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void>)Find("glTexImage2D");
    private readonly delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> _texSubImage =
        (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void>)Find("glTexSubImage2D");

    public GRContext Context => context;

    /// <summary>The processor does the work of a device, which takes it many times as long as drawing by itself.</summary>
    public static bool IsImitated =>
        Marshal.PtrToStringUTF8(((delegate* unmanaged<uint, nint>)Find("glGetString"))(RendererName))?.Contains("llvmpipe", StringComparison.Ordinal) ?? false;

    public int MaxTextureSize
    {
        get
        {
            var size = 0;
            _getInteger(MaxTextureSizeName, &size);
            return size;
        }
    }

    /// <summary>
    /// Leaves the texture's content undefined until something is written. Its size must not exceed
    /// MaxTextureSize.
    /// </summary>
    public uint NewTexture(int width, int height)
    {
        var id = 0u;
        _genTextures(1, &id);
        _bindTexture(Texture2D, id);
        // The default filter for shrinking expects smaller levels of the picture. There is only
        // level 0, so the texture would count as incomplete without this.
        _texParameter(Texture2D, MinFilter, (int)Linear);
        _texParameter(Texture2D, MagFilter, (int)Linear);
        _texParameter(Texture2D, WrapS, (int)ClampToEdge);
        _texParameter(Texture2D, WrapT, (int)ClampToEdge);
        // With a buffer bound here, OpenGL would take the pointer to the pixels as an offset into
        // that buffer.
        _bindBuffer(PixelUnpackBuffer, 0);
        _texImage(Texture2D, 0, (int)Rgba8, width, height, 0, Rgba, UnsignedByte, null);
        context.ResetContext();
        return id;
    }

    /// <summary>
    /// The pixels must have four bytes each, in the order red, green, blue, alpha, and the area
    /// must lie within the texture.
    /// </summary>
    public void Write(uint texture, SKPixmap pixels, int x, int y)
    {
        _bindTexture(Texture2D, texture);
        _bindBuffer(PixelUnpackBuffer, 0);
        _pixelStore(UnpackAlignment, 4);
        // Counted in pixels, not bytes, so that a part of a wider picture can be written: 100
        // pixels wide with 2048 bytes a row gives 512, and the rest of each row is skipped.
        _pixelStore(UnpackRowLength, pixels.RowBytes / 4);
        _texSubImage(Texture2D, 0, x, y, pixels.Width, pixels.Height, Rgba, UnsignedByte, (void*)pixels.GetPixels());
        // 0 means that rows are as long as the area is wide, which other uploads may count on.
        _pixelStore(UnpackRowLength, 0);
        // Skia remembers what it has set, and has to look again.
        context.ResetContext();
    }

    public void Delete(uint texture)
    {
        _deleteTextures(1, &texture);
        context.ResetContext();
    }

    private static nint Find(string name) => SDL_GL_GetProcAddress(name);
}
