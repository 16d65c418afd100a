/*
 * Gives ECSBookModelController typed access to the parts of the book's node tree; it has no
 * behaviour of its own. Each property is filled from the path in its attribute, so renaming or
 * moving a node means changing the path here too. Paths below BookModel lead to the meshes the
 * reader sees, those below BookRender to the places where pages are laid out and taken up as
 * pictures for these meshes.
 */
using App.Activities.Books.Model;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.Engine;
using Zerin.UIServices.V1.Core;

namespace Zerin.BookPlayer.V3;

#nullable disable // The factory of views fills all of them before anybody looks.

public sealed class ECSBookModelView : View, IECSBookModelView
{
    /// <summary>
    /// Its scale is the size of the book compared with the default one. It needs a parent, because
    /// the controller hides the book by switching that parent off.
    /// </summary>
    [ChildReference("BookModel")]
    public Node BookModel { get; set; }

    [ChildReference("BookModel/CoverModel_initial")]
    public Node CoverModel_initial { get; set; }

    /// <summary>
    /// One of five cover meshes, each with the same name below a different model. The controller
    /// paints them all alike, so a further cover model also has to join its Covers.
    /// </summary>
    [ChildReference("BookModel/CoverModel_initial/NewCover_Mesh")]
    public BookMesh CoverModel_initial_Renderer { get; set; }

    [ChildReference("BookModel/CoverModel_open")]
    public Node CoverModel_open { get; set; }

    [ChildReference("BookModel/CoverModel_open/NewCover_Mesh")]
    public BookMesh CoverModel_open_Renderer { get; set; }

    [ChildReference("BookModel/CoverModel_default")]
    public Node CoverModel_default { get; set; }

    [ChildReference("BookModel/CoverModel_default/NewCover_Mesh")]
    public BookMesh CoverModel_default_Renderer { get; set; }

    [ChildReference("BookModel/CoverModel_close")]
    public Node CoverModel_close { get; set; }

    [ChildReference("BookModel/CoverModel_close/NewCover_Mesh")]
    public BookMesh CoverModel_close_Renderer { get; set; }

    [ChildReference("BookModel/CoverModel_closed")]
    public Node CoverModel_closed { get; set; }

    [ChildReference("BookModel/CoverModel_closed/NewCover_Mesh")]
    public BookMesh CoverModel_closed_Renderer { get; set; }

    /// <summary>
    /// Switched off by the controller's Initialize, while its mesh still gets its picture whenever
    /// the book is sized.
    /// </summary>
    [ChildReference("BookModel/PageStaticLeftModel")]
    public Node PageStaticLeftModel { get; set; }

    [ChildReference("BookModel/PageStaticLeftModel/PageStaticL_Model")]
    public BookMesh PageStaticLeftModelRenderer { get; set; }

    /// <summary>
    /// Unlike the meshes of the lying pages, this one gets two pictures, one for each side of the
    /// turning page.
    /// </summary>
    [ChildReference("BookModel/PageAnimatedModel/PageAnim_model")]
    public BookMesh AnimationPageModelRenderer { get; set; }

    [ChildReference("BookModel/PageStaticRightModel/PageStaticR_Model")]
    public BookMesh PageStaticRightModelRenderer { get; set; }

    [ChildReference("BookModel/PageStaticRightModel")]
    public Node PageStaticRightModel { get; set; }

    /// <summary>
    /// A page becomes visible in the book by being hung in here: the camera of the same canvas
    /// takes it up and the static left mesh shows the picture. The other containers work the same
    /// way.
    /// </summary>
    [ChildReference("BookRender/PageStaticLeftCanvas/PageStaticLeftContainer")]
    public Node PageStaticLeftContainer { get; set; }

    /// <summary>
    /// Moved beside the book by as many widths as the container and the camera of its canvas, so
    /// the three stay together.
    /// </summary>
    [ChildReference("BookRender/PageStaticLeftCanvas/Shadow")]
    public Node PageStaticLeftShadow { get; set; }

    [ChildReference("BookRender/PageStaticRightCanvas/PageStaticRightContainer")]
    public Node PageStaticRightContainer { get; set; }

    [ChildReference("BookRender/PageStaticRightCanvas/Shadow")]
    public Node PageStaticRightShadow { get; set; }

    [ChildReference("BookRender/PageAnimatedLeftCanvas/PageAnimatedLeftContainer")]
    public Node PageAnimatedLeftContainer { get; set; }

    [ChildReference("BookRender/PageAnimatedLeftCanvas/Shadow")]
    public Node PageAnimatedLeftShadow { get; set; }

    [ChildReference("BookRender/PageAnimatedRightCanvas/PageAnimatedRightContainer")]
    public Node PageAnimatedRightContainer { get; set; }

    [ChildReference("BookRender/PageAnimatedRightCanvas/Shadow")]
    public Node PageAnimatedRightShadow { get; set; }

    [ChildReference("BookModel/PageAnimatedModel")]
    public Node PageAnimatedModel { get; set; }

    [ChildReference("BookModel/PageShadowModel")]
    public Node PageShadowModel { get; set; }

    /// <summary>
    /// Here the words of the property and of the path stand in a different order, so go by the path
    /// when looking for the node.
    /// </summary>
    [ChildReference("BookRender/InsideCoverLeftCanvas/InsideCoverLeftContainer")]
    public Node CoverLeftInsidePageContainer { get; set; }

    [ChildReference("BookRender/CoverLeftCanvas/CoverLeftContainer")]
    public Node CoverLeftPageContainer { get; set; }

    [ChildReference("BookRender/CoverRightCanvas/CoverRightContainer")]
    public Node CoverRightPageContainer { get; set; }

    [ChildReference("BookRender/InsideCoverRightCanvas/InsideCoverRightContainer")]
    public Node CoverRightInsidePageContainer { get; set; }

    /// <summary>
    /// Not the camera of the reader but a PageSide: the controller hands it to a slot of a mesh,
    /// which then shows this canvas.
    /// </summary>
    [ChildReference("BookRender/CoverLeftCanvas/RenderTextureCamera")]
    public PageSide LeftCoverRenderTextureCamera { get; set; }

    [ChildReference("BookRender/InsideCoverLeftCanvas/RenderTextureCamera")]
    public PageSide InsideCoverLeftRenderTextureCamera { get; set; }

    [ChildReference("BookRender/PageStaticLeftCanvas/RenderTextureCamera")]
    public PageSide LeftPageStaticRenderTextureCamera { get; set; }

    [ChildReference("BookRender/PageAnimatedLeftCanvas/RenderTextureCamera")]
    public PageSide LeftPageAnimatedRenderTextureCamera { get; set; }

    [ChildReference("BookRender/PageStaticRightCanvas/RenderTextureCamera")]
    public PageSide RightPageStaticRenderTextureCamera { get; set; }

    [ChildReference("BookRender/PageAnimatedRightCanvas/RenderTextureCamera")]
    public PageSide RightPageAnimatedRenderTextureCamera { get; set; }

    [ChildReference("BookRender/InsideCoverRightCanvas/RenderTextureCamera")]
    public PageSide InsideCoverRightRenderTextureCamera { get; set; }

    [ChildReference("BookRender/CoverRightCanvas/RenderTextureCamera")]
    public PageSide RightCoverRenderTextureCamera { get; set; }

    /// <summary>
    /// The camera the reader looks through. Its node must also carry the BookPinchZoom, which the
    /// controller looks up there.
    /// </summary>
    [ChildReference("BookMainCamera")]
    public BookCamera BookMainCamera { get; set; }

    /// <summary>
    /// Measures the book for fitting the camera and for hit tests: Min and Max are its corners, and
    /// the X of Centre divides the left page from the right one.
    /// </summary>
    [ChildReference("BookModel/BookReferenceScale")]
    public BookExtent BookScaleReference { get; set; }
}
